#include "host/server/LocalQuests.h"

#include "data/files/JsonUtil.h"

namespace {

// 700002 is Lena, 700003 Oskar, 700004 Toby, 700023 the mayor.
constexpr const char* kQuests = R"json({"quests": [

{"quest": 1001, "level": 1, "type": "ma", "npc": 700002, "title": "Corn for the hens",
 "desc": "The hens are hungry. Can you grow some corn for them?",
 "cmplt_desc": "Listen how they cluck! Thank you.",
 "cinema": [{"act": "I", "position": "L", "villager": 700002},
            {"act": "T", "position": "L", "villager": 700002,
             "text": "There you are! The house is yours now, and the fields are too."},
            {"act": "I", "position": "R", "villager": 700004},
            {"act": "T", "position": "R", "villager": 700004,
             "text": "And the hens! They haven't had breakfast."},
            {"act": "O", "position": "R", "villager": 700004},
            {"act": "T", "position": "L", "villager": 700002, "text": "Then let's begin with corn."}],
 "articles": [{"req": 10, "objSeq": "1", "cnt": 4, "passCash": 1, "linkShopId": 1, "title": "Sow corn"},
              {"req": 11, "objSeq": "2103", "cnt": 8, "passCash": 2, "linkShopId": 1,
               "title": "Harvest corn"}],
 "rewards": [{"type": "G", "cnt": 80}, {"type": "E", "cnt": 15}]},

{"quest": 1002, "level": 1, "after": 1001, "type": "ma", "npc": 700003, "title": "An old mill",
 "desc": "The mill has been standing still for years. Bring it some wheat!",
 "cmplt_desc": "It turns again. What a sound!",
 "articles": [{"req": 11, "objSeq": "10002", "cnt": 6, "passCash": 2, "linkShopId": 2,
               "title": "Harvest wheat"},
              {"req": 17, "objSeq": "10002", "cnt": 2, "passCash": 2, "linkShopId": 16,
               "title": "Fill the mill"}],
 "rewards": [{"type": "G", "cnt": 120}, {"type": "E", "cnt": 20}]},

{"quest": 1003, "level": 1, "type": "ma", "npc": 700004, "title": "Say hello",
 "desc": "There are people all around us. Let's look at their towns!",
 "cmplt_desc": "I like it best at home.",
 "articles": [{"req": 3, "objSeq": "0", "cnt": 1, "passCash": 1, "linkShopId": 0,
               "title": "Visit a neighbour"}],
 "rewards": [{"type": "H", "cnt": 5}, {"type": "E", "cnt": 10}]},

{"quest": 1004, "level": 2, "after": 1002, "type": "ma", "npc": 700002, "title": "Flowers at the door",
 "desc": "A few flowers would make everybody smile.",
 "cmplt_desc": "Smell that! It is spring all year now.",
 "articles": [{"req": 27, "objSeq": "318,613,614", "cnt": 3, "passCash": 2, "linkShopId": 318,
               "title": "Plant flower beds"}],
 "rewards": [{"type": "G", "cnt": 200}, {"type": "E", "cnt": 25}]},

{"quest": 1005, "level": 2, "after": 1003, "type": "ma", "npc": 700023, "title": "A bigger house",
 "desc": "A house should grow with its people. Yours is rather small.",
 "cmplt_desc": "Now we can have guests!",
 "cinema": [{"act": "I", "position": "R", "villager": 700023},
            {"act": "T", "position": "R", "villager": 700023,
             "text": "I am the mayor. I have come to see how you live."},
            {"act": "T", "position": "R", "villager": 700023, "text": "Hm. Where do you put your guests?"}],
 "articles": [{"req": 14, "objSeq": "2,3,4,5,6,7,8", "cnt": 1, "passCash": 3, "linkShopId": 100,
               "title": "Enlarge the house"}],
 "rewards": [{"type": "C", "cnt": 2}, {"type": "E", "cnt": 30}]},

{"quest": 1006, "level": 3, "after": 1002, "type": "ma", "npc": 700003, "title": "Market day",
 "desc": "My father sold eggs in the rain. You have better weather.",
 "cmplt_desc": "Sold! That's how it is done.",
 "articles": [{"req": 4, "objSeq": "2103,10002,2102,2301,2401", "cnt": 10, "passCash": 2,
               "linkShopId": 2103, "title": "Sell goods"}],
 "rewards": [{"type": "G", "cnt": 250}, {"type": "E", "cnt": 30}]},

{"quest": 1007, "level": 4, "after": 1004, "type": "ma", "npc": 700004, "title": "An apple a day",
 "desc": "Do you hear the apples? They want to come down.",
 "cmplt_desc": "One for you, two for me.",
 "articles": [{"req": 11, "objSeq": "2201", "cnt": 6, "passCash": 2, "linkShopId": 201,
               "title": "Pick apples"},
              {"req": 8, "objSeq": "201", "cnt": 3, "passCash": 1, "linkShopId": 201,
               "title": "Water apple trees"},
              {"req": 2, "objSeq": "2301", "cnt": 4, "passCash": 2, "linkShopId": 2301,
               "title": "Have eggs for a cake"}],
 "rewards": [{"type": "P", "item": 2201, "cnt": 4}, {"type": "E", "cnt": 45}]},

{"quest": 1008, "level": 5, "after": 1005, "type": "ma", "npc": 700023, "title": "More room",
 "desc": "The town is full. Behind the hedge there is still land.",
 "cmplt_desc": "You can see the hills from here.",
 "articles": [{"req": 12, "objSeq": "26,8126,8128,8130,8132", "cnt": 1, "passCash": 5, "linkShopId": 8126,
               "title": "Enlarge the town"}],
 "rewards": [{"type": "G", "cnt": 800}, {"type": "E", "cnt": 60}]},

{"quest": 1009, "level": 6, "after": 1006, "type": "ma", "npc": 700002, "title": "Your own stall",
 "desc": "Put something on your stall. The neighbours will be curious.",
 "cmplt_desc": "They are already looking over the fence.",
 "articles": [{"req": 31, "objSeq": "0", "cnt": 1, "passCash": 1, "linkShopId": 0,
               "title": "Offer something"}],
 "rewards": [{"type": "G", "cnt": 500}, {"type": "H", "cnt": 5}]},

{"quest": 1010, "level": 7, "after": 1003, "type": "ma", "npc": 700004, "title": "Hearts for everybody",
 "desc": "If you are kind to our neighbours' villagers, they wave!",
 "cmplt_desc": "They waved! Did you see?",
 "articles": [{"req": 25, "objSeq": "0", "cnt": 3, "passCash": 2, "linkShopId": 0,
               "title": "Collect hearts at a neighbour's"}],
 "rewards": [{"type": "I", "item": 954, "cnt": 1}, {"type": "E", "cnt": 80}]},

{"quest": 9001, "level": 5, "type": "we", "npc": 700023, "title": "Field work",
 "articles": [{"req": 11, "objSeq": "2103,10002,2102,2104", "cnt": 20, "passCash": 3, "linkShopId": 1,
               "title": "Harvest the fields"}],
 "rewards": [{"type": "G", "cnt": 300}]},

{"quest": 9002, "level": 5, "type": "we", "npc": 700023, "title": "Trade",
 "articles": [{"req": 4, "objSeq": "2103,10002,2102,2104", "cnt": 20, "passCash": 3, "linkShopId": 2103,
               "title": "Sell the harvest"}],
 "rewards": [{"type": "E", "cnt": 80}]},

{"quest": 9003, "level": 5, "type": "we", "npc": 700023, "title": "Friendship",
 "articles": [{"req": 25, "objSeq": "0", "cnt": 5, "passCash": 4, "linkShopId": 0,
               "title": "Collect hearts"}],
 "rewards": [{"type": "C", "cnt": 3}]}

]})json";

struct Book {
    Ref<Dictionary> content = JsonUtil::parse(kQuests);
};

}  // namespace

namespace local_quests {

Array* all() { return single<Book>()->content->array("quests"); }

Dictionary* find(int id)
{
    for (auto& entry : *all()) {
        auto* quest = as<Dictionary>(entry);
        if (quest->integer("quest") == id) return quest;
    }
    return nullptr;
}

Dictionary* article(const Dictionary* quest, int number)
{
    return number < 1 ? nullptr : quest->array("articles")->at<Dictionary>(number - 1);
}

bool isWeekly(const Dictionary* quest) { return quest->text("type") == "we"; }

}  // namespace local_quests
