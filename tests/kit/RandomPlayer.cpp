#include "kit/RandomPlayer.h"

#include <cxxabi.h>

#include <unistd.h>

#include <csignal>

#include "data/store/DataManager.h"
#include "data/util/TimeUnits.h"
#include "engine/Engine.h"
#include "game/flow/GameManager.h"
#include "host/phone/Phone.h"
#include "kit/Possessions.h"
#include "kit/TutorialGesture.h"
#include "town/layers/TownFieldLayer.h"
#include "town/objects/TillhavenObject.h"
#include "town/scenes/TownScene.h"
#include "ui/kit/Kit.h"
#include "ui/lists/ScrollItem.h"
#include "ui/screens/UIManager.h"

extern "C" [[gnu::weak]] void __sanitizer_set_death_callback(void (*)());

namespace testkit {

namespace {

// What a rich player has: a restaurant with a recipe, a landmark with objects to mix in, a bakery, a theme
// park, and goods.
constexpr std::pair<int, int> kEstate[] = {{551, 1},   {3001, 1},  {901, 1},   {402, 1},   {561, 1},
                                           {665, 20},  {2102, 40}, {2104, 40}, {2105, 40}, {2106, 40},
                                           {2118, 40}, {2201, 40}, {2301, 40}, {2401, 40}, {2402, 40}};

std::string classOf(const Node& node)
{
    const std::unique_ptr<char, decltype(&std::free)> name(
        abi::__cxa_demangle(typeid(node).name(), nullptr, nullptr, nullptr), std::free);
    return name.get();
}

const std::string* stepsOfRunning = nullptr;

void printSteps()
{
    if (const std::string* steps = std::exchange(stepsOfRunning, nullptr)) [[maybe_unused]]
        auto written = ::write(STDOUT_FILENO, steps->data(), steps->size());
}

void printStepsOnCrash(const std::string* steps)
{
    stepsOfRunning = steps;
    if (__sanitizer_set_death_callback) return __sanitizer_set_death_callback(printSteps);
    for (int kind : {SIGSEGV, SIGABRT, SIGFPE, SIGILL}) {
        std::signal(kind, [](int raised) {
            printSteps();
            std::signal(raised, SIG_DFL);
            std::raise(raised);
        });
    }
}

Size window() { return Director::shared().getWinSize(); }

}  // namespace

RandomPlayer::RandomPlayer(const Options& options) : options_(options), dice_(options.seed)
{
    printStepsOnCrash(&commands_);
    say("rate %d", below(2) ? 60 : 10);
    if (options.start == Start::New) {
        damageFiles();
        say("step 1");
        return;
    }
    say("town");
    if (options.start == Start::Rich) {
        say("account lv %d", dataManager()->getMaxLevel());
        for (const char* currency : {"gold", "cash"}) say("account %s 90000000", currency);
        say("account heart %d", dataManager()->getMaxHeartCount());
        for (auto [thing, amount] : kEstate) say("give %d %d", thing, amount);
    } else if (options.damage == Damage::None) {
        return;
    }
    say("restart");
    damageFiles();
    damageReplies(100);
    say("town");
}

RandomPlayer::~RandomPlayer() { stepsOfRunning = nullptr; }

std::string RandomPlayer::play(int steps)
{
    constexpr int kBetweenChecks = 60, kBetweenRestarts = 6 * kBetweenChecks, kBetweenPauses = 12;
    for (int step = 1; step <= steps; ++step) {
        isCalm_ = false;
        if (step % kBetweenPauses == 1) changePace();
        if (step % kBetweenChecks == 1) {
            damageReplies(50);
            goSomewhere();
        }
        act();
        wait(below(4) == 0 ? 0.02 * below(10) : 0.4 + 0.1 * below(4));
        if ((step % kBetweenChecks == 0 || step == steps) && !findWayOut()) return "no way back to the town";
        if (!isDamaged()) {
            if (std::string fault = findFault(step % kBetweenRestarts == 0); !fault.empty()) return fault;
        }
        game().commands();
        for (auto& request : game().requests()) sent_.insert(request.substr(0, request.find(' ')));
        game().sounds();
        game().phone().platform.takeAnswers();
    }
    return {};
}

std::string RandomPlayer::findFault(bool restarts)
{
    auto refusals = game().phone().server.takeRefusals();
    // Somebody else was faster, which the game can't know; the player has blocked this contact, and reads so.
    for (const char* expected : {"buymarket ER001", "addKakaoFriend2 ER010"}) std::erase(refusals, expected);
    if (!refusals.empty() && !mayRefuse_) return "the server refused " + refusals.front();
    if (restarts) {
        if (std::string changes = restart(); !changes.empty()) return "a restart changed " + changes;
    }
    if (const auto mistakes = game().takeMistakes(); !mistakes.empty()) return mistakes.front();
    // What a refusal undoes, or a gift that still flies to the purse, is right a moment later.
    if (!drive_.faults().empty()) {
        say("step 1");
        if (const auto faults = drive_.faults(); !faults.empty()) {
            commands_ += "check\n";
            return faults.front();
        }
    }
    if (isCalm_ && game().isQuiet()) mayRefuse_ = false;
    return {};
}

std::set<std::string> RandomPlayer::actsNeverSent() const
{
    std::set<std::string> acts;
    for (auto& [name, act] : game().phone().server.acts()) {
        if (!sent_.contains(name)) acts.insert(name);
    }
    return acts;
}

// ---------------------------------------------------------------- Eyes

Point RandomPlayer::anywhere()
{
    return {float(below(int(window().width))), float(below(int(window().height)))};
}

// From back to front.
void RandomPlayer::collect(Node* node, std::vector<Target>& targets)
{
    if (!node || !node->isVisible()) return;
    if (as<Layer>(node)) reached_.insert(classOf(*node));
    const bool isButton = as<MenuItem>(node) && !as<MenuItem>(node->getParent());
    if (isButton || as<Sprite>(node)) {
        const Size size = node->getContentSize();
        const Point at = node->convertToWorldSpace({size.width / 2, size.height / 2}),
                    corner = node->convertToWorldSpace({size.width, size.height});
        const bool isCard = as<ScrollItem>(node->getParent()) || as<TillhavenObject>(node->getParent());
        if (Rect({}, window()).contains(at))
            targets.push_back({toGL(at),
                               {std::abs(corner.x - at.x), std::abs(corner.y - at.y)},
                               isButton || isCard,
                               node->describe()});
    }
    for (auto& child : node->getChildren()) collect(child, targets);
}

// What is in front is more likely: the rest is often covered. So is a button that was seldom tapped:
// otherwise the windows behind three others would hardly ever open.
Point RandomPlayer::aim(bool button)
{
    std::vector<Target> targets;
    collect(Director::shared().getRunningScene(), targets);
    if (button) std::erase_if(targets, [](auto& target) { return !target.isButton; });
    if (targets.empty()) return anywhere();
    const int count = int(targets.size()), among[] = {4, 12, 24, 48, count};
    const int inFront = std::min(count, among[below(5)]);
    auto aimed = targets.rbegin() + below(inFront);
    if (button && below(2))
        aimed = std::ranges::min_element(targets.rbegin(), targets.rbegin() + inFront, {},
                                         [&](auto& target) { return tapped_[target.name]; });
    ++tapped_[aimed->name];
    // A thumb seldom hits the middle.
    const auto off = [&](float half) { return half * float(below(9) - 4) / 5; };
    if (!has(Trouble::Fingers)) return aimed->at;
    const Point at = aimed->at + Point{off(aimed->half.width), off(aimed->half.height)};
    return {std::clamp(at.x, 0.0f, window().width - 1), std::clamp(at.y, 0.0f, window().height - 1)};
}

// ---------------------------------------------------------------- The way out

bool RandomPlayer::townTakesTouches()
{
    if (!gameManager()->isDataReady() || uiManager()->hasLoadingScene() || !uiManager()->getTownScene())
        return false;
    if (!uiManager()->isTownTouchable()) return false;
    const Weak<Node> field = uiManager()->getTownScene()->getFdLayer();
    const Point middle{window().width / 2, window().height / 2};
    for (Point way : {Point{60, 40}, Point{-60, -40}, Point{90, -60}, Point{-90, 60}}) {  // bubbles take some
        const Point before = field ? field->getPosition() : Point();
        drag(middle + way * 2, way);
        if (field && field->getPosition() != before) return true;
    }
    return false;
}

// Whether the buttons that lead on are there. They are away while the player builds.
bool RandomPlayer::showsBars()
{
    return !dataManager()->isMyTown() || game().shows("gnv_btnTool_D") || game().shows("gnv_ex_btnEdit_D");
}

// Presses OK, close or back once.
void RandomPlayer::stepBack(int tries)
{
    constexpr const char* kWaysOut[] = {"btnOk",          "btnClose",     "btnCanc",
                                        "btnSkip",        "btnStart",     "btnEng",
                                        "edit_btnFinish", "edit_btnShop", "summerTime_btnGet"};
    const Point at = anywhere();
    const char* button = tries % 3 == 0 ? "btnClose" : kWaysOut[below(std::size(kWaysOut))];
    const Node* answer = game().find("notifSelect_btn");  // Cancel, if the alert in front has it
    // An offer asks whether it should really close.
    const bool cancels =
        answer && contains(answer->describe(), "Cancle") && !uiManager()->isOpen(Window::LevelUpSale);
    if (tries % 2 == 1 && game().shows("notifNpc_btnOk"))  // the guide's message may lie over an alert
        say("tap notifNpc_btnOk");
    else if (answer) {
        say("tap notifSelect_btn%s", cancels ? "Cancle" : "Ok");
        // The drags that try the town may press a button of the ring around an object, which asks this anew.
        if (cancels && tries % 2 == 0) say("back");
    } else if (game().shows("StartHold_btnStart"))  // nothing else leads on from the title
        say("tap StartHold_btnStart");
    else if (game().shows(button))
        say("tap %s", button);
    else if (tries % 3 == 2)
        say("tap %d %d", at.x, at.y);
    else
        say("back");
}

void RandomPlayer::fillInProfile()
{
    const Node* form = game().find("startProfile_bg");
    if (!form) return;
    std::string erase;
    for (int letters = 0; letters < 40; ++letters) erase += "\\b";
    say("type \\n");
    for (auto [field, text] :
         {std::pair{fromTop(600, 390), ""}, {fromTop(600, 60), "Farmer"}}) {  // recommender, name
        const Point at = toGL(form->convertToWorldSpace(field.on(form)));
        say("tap %d %d", at.x, at.y);
        say("type %s%s\\n", erase, text);
        say("step 1");
    }
    say("tap startProfile_btnStart");
}

void RandomPlayer::followTutorial(int tries)
{
    auto [from, to] = tutorialGesture(game(), tries);
    if (from == to)
        say("tap %d %d", from.x, from.y);
    else
        drag(from, to - from);
}

// The profile form and the tutorial have no way back: there the player must be able to go on.
bool RandomPlayer::findWayOut()
{
    constexpr int kTries = 80, kTutorialSteps = 3;
    calmDown();
    const int goal = gameManager()->isTutorial() ? gameManager()->tutorialStep() + kTutorialSteps : 0;
    const bool mayLackArrows = options_.damage == Damage::Files || options_.damage == Damage::Tables;
    for (int i = 0; i < kTries; ++i) {
        const bool isInterrupted = game().shows("notifNpc_btnOk") || game().shows("StartHold_btnStart") ||
                                   uiManager()->hasLoadingScene();
        const bool inProfile = uiManager()->isOpen(Window::NewProfile),
                   inTutorial = gameManager()->isTutorial();
        if ((inProfile || inTutorial) && mayLackArrows) return true;
        if (inTutorial ? gameManager()->tutorialStep() >= goal
                       : !inProfile && townTakesTouches() && showsBars())
            return true;
        if (inTutorial && !isInterrupted)
            followTutorial(i);
        else if (inProfile && !isInterrupted && !game().shows("notifSelect_btnOk"))
            fillInProfile();
        else
            stepBack(i);
        say("step 1");
    }
    return false;
}

// What a restart changes of the player's possessions; "" as well when the player isn't idle at home.
std::string RandomPlayer::restart()
{
    say("step 4.5");  // the last replies are as late as that
    if (!game().isQuiet() || gameManager()->isTutorial() || !dataManager()->isMyTown() ||
        !dataManager()->isDefaultTown() || uiManager()->getMenuMode() != MenuMode::kTown ||
        !uiManager()->isTownTouchable())
        return {};
    // An interrupted purchase is credited at the next start, or when its report is repeated.
    const Array* owned = game().phone().platform.memory().root()->array("purchases");
    if ((owned && !owned->empty()) || !dataManager()->getConsumeUnfinished().empty()) return {};
    const Possessions before = inTheRecords();
    const auto missing = uncreditedOrders(game());
    const auto spoilt = spoiltBy(Clock::now().seconds + kMinute);  // the restarts take less than that
    auto start = [&] {
        say("restart");
        say("town");
    };
    if (below(3) == 0) {
        const int behind = (1 + below(12)) * int(kHour);
        say("clock -%d", behind);
        start();
        say("clock +%d", behind);
    }
    start();
    for (int64_t uid : spoiltBy(Clock::now().seconds)) {
        if (!spoilt.contains(uid)) return formatText("object %lld: it has spoilt", uid);
    }
    for (auto& order : uncreditedOrders(game())) {
        if (std::ranges::count(missing, order) == 0) return order + ": it is no longer credited";
    }
    return changes(before, inTheRecords());
}

}  // namespace testkit
