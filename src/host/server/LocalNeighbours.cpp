/*
 * Holds a fixed table of invented neighbours and turns its rows into the records that replies
 * carry. Callers pick a row with neighbourInTurn() or localNeighbour(); the row's methods then
 * derive further values from its own numbers. What varies between neighbours, such as the gift or
 * the messenger id, follows from the uid by remainder, so the same neighbour gives the same answer
 * each time and nothing needs to be stored.
 */
#include "host/server/LocalNeighbours.h"

#include <algorithm>
#include <cctype>

#include "host/server/LocalContent.h"
#include "host/server/LocalGameServer.h"

const std::vector<LocalNeighbour>& localNeighbours()
{
    // Built on the first call and never changed, so references and pointers to its rows stay valid
    // while the program runs. The order of the rows is the order in which neighbourInTurn() hands
    // them out.
    static const std::vector<LocalNeighbour> kNeighbours = {
        {2001, "Marta", 4, 24, "F", "DE", 700002, 1, 16, 318},
        {2002, "Tom", 6, 42, "M", "EN", 700004, 2, 402, 610},
        {2003, "Yuki", 8, 21, "F", "JP", 700007, 104, 403, 613},
        {2004, "Pablo", 9, 35, "M", "ES", 700006, 105, 404, 611},
        {2005, "Camille", 11, 28, "F", "FR", 700005, 106, 403, 614},
        {2006, "Jin", 13, 23, "M", "KR", 700009, 110, 406, 601},
        {2007, "Sofia", 15, 30, "F", "ES", 700014, 116, 405, 602},
        {2008, "Ben", 17, 19, "M", "EN", 700013, 108, 407, 603},
        {2009, "Mei", 19, 26, "F", "CN", 700016, 107, 409, 604},
        {2010, "Anan", 22, 33, "M", "TH", 700012, 111, 409, 318},
        {2011, "Dewi", 26, 22, "F", "ID", 700010, 113, 408, 610},
        {2012, "Greta", 31, 71, "F", "DE", 700015, 117, 408, 318},
        {2013, "Luca", 5, 23, "M", "EN", 700008, 102, 402, 611},
        {2014, "Ida", 10, 24, "F", "EN", 700003, 106, 404, 613},
        {2015, "Rui", 14, 27, "M", "CN", 700011, 110, 406, 601},
        {2016, "Noor", 18, 31, "F", "FR", 700005, 108, 407, 614},
        {2017, "Hao", 7, 68, "M", "ZH", 700009, 1, 402, 610},
        {2018, "Amara", 12, 28, "F", "EN", 700014, 106, 406, 613},
        {2019, "Kenji", 16, 52, "M", "JP", 700004, 110, 405, 602},
        {2020, "Sora", 20, 25, "F", "KR", 700007, 108, 407, 603},
        {2021, "Emil", 3, 20, "M", "DE", 700008, 2, 302, 611},
        {2022, "Lucia", 24, 32, "F", "ES", 700016, 107, 409, 604},
        {2023, "Budi", 9, 29, "M", "ID", 700006, 105, 404, 601},
        {2024, "Mali", 28, 34, "F", "TH", 700015, 111, 408, 318},
    };
    return kNeighbours;
}

const LocalNeighbour& neighbourInTurn(int64_t turn)
{
    // With 24 rows, turn 23 gives uid 2024 and turn 24 gives uid 2001 again. A negative turn
    // becomes a large unsigned number, so the index still falls inside the list.
    return localNeighbours()[static_cast<size_t>(turn) % localNeighbours().size()];
}

const LocalNeighbour* localNeighbour(const std::string& uid)
{
    auto& all = localNeighbours();
    auto found = std::ranges::find(all, toInt(uid), &LocalNeighbour::uid);
    return found == all.end() ? nullptr : &*found;
}

std::string plainName(std::string name)
{
    // The parameter is unsigned because std::tolower is undefined for negative values, which a
    // plain char can have for letters outside ASCII.
    std::ranges::transform(name, name.begin(), [](unsigned char c) { return std::tolower(c); });
    // For a name of blanks alone the search returns npos, and npos + 1 is 0, so the whole text is
    // erased and the result is "".
    name.erase(name.find_last_not_of(' ') + 1);
    return name.erase(0, name.find_first_not_of(' '));
}

std::string LocalNeighbour::greeting() const { return localText(formatText("greeting.%d", uid)); }

std::string LocalNeighbour::photo() const { return LocalGameServer::photoAddress(uid, 1); }

// Every third neighbour is a contact: 2001 is divisible by 3 and gets an id, 2002 and 2003 get "".
std::string LocalNeighbour::messengerId() const { return uid % 3 == 0 ? id() + ".facebook" : ""; }

Ref<Dictionary> LocalNeighbour::revival(int64_t cropUid) const
{
    return record({{"objID", cropUid}, {"fpic", photo()}, {"fuid", uid}, {"flv", level}});
}

Ref<Array> LocalNeighbour::villagers() const
{
    // The town's own villager may give another present than hearts, for example a bench or wheat.
    constexpr struct {
        const char* type;
        int count;
    } kGifts[] = {{"P", 10002}, {"H", 1}, {"H", 1}, {"G", 50}, {"E", 5}, {"I", 611}, {"H", 2}, {"G", 30}};
    // The remainder by 8 picks the gift: 2003 gives 3, thus {"G", 50}, and 2008 gives 0, thus
    // {"P", 10002}. In the "I" entry the second number is 611, an object's id rather than a
    // quantity.
    auto& gift = kGifts[size_t(uid) % std::size(kGifts)];
    auto living = make<Array>();
    // Three different villagers, as a visit's card takes three hearts to earn.
    for (int id : {villager, villager == 700002 ? 700003 : 700002, villager == 700004 ? 700003 : 700004}) {
        living->add(record({{"villager", id},
                            {"flag", true},
                            {"tCnt", 0},
                            {"aCnt", 0},
                            {"fuid", ""},
                            {"fpic", ""},
                            {"flv", 0},
                            {"rewardType", id == villager ? gift.type : "H"},
                            {"rewardCnt", id == villager ? gift.count : 1},
                            {"clothSeq", 0}}));
    }
    return living;
}
