/*
 * Puts a logged-in player in a town and lets a test play the server: a request is sent, a written
 * reply is handed back, and the resulting state is read as a short text. The calls nest from
 * expect through succeed or fail to answerOnly and answer. The request under test is the first
 * element of wire.sent, which answer clears before sending. The data store is shared by the steps
 * of a test, so each step builds on the ones before it.
 */
#pragma once

#include <functional>
#include <initializer_list>
#include <string>

#include "engine/core/CallIf.h"
#include "engine/scene/Label.h"
#include "net/Wire.h"
#include "net/requests/GameRequest.h"
#include "net/requests/SocialRequest.h"
#include "ui/Town.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/screens/UIManager.h"

using Send = std::function<void()>;

// Describes each record of a list and joins the texts: "7:1, 8:2".
template <class T, class Describe>
std::string each(const Ref<Array>& list, Describe describe)
{
    std::string all;
    // A null list gives an empty text, just as an empty list does. An element that at<T> returns
    // as null shows as "?".
    for (int i = 0; list && i < list->count(); ++i) {
        auto* item = list->at<T>(i);
        all += (all.empty() ? "" : ", ") + (item ? std::string(describe(*item)) : "?");
    }
    return all;
}

// Starts in the player's town. The test provides the server's replies.
class Replies : public Town {
protected:
    // Each text consists of its own key and its arguments, such as "0391 1500".
    Replies()
    {
        std::string texts;
        // The doubled percent sign leaves a "%s" in the table. A text that is shown without an
        // argument therefore reads "2080 %s", which several tests expect.
        for (int key = 1; key < 5000; ++key) texts += formatText("\"%04d\" = \"%04d %%s\";\n", key, key);
        writeFile("assets/en_StringTable.strings", texts);
        writeFile("assets/en_ProductNameTable.strings", "\"r101\" = \"Corn\";\n\"r41201\" = \"Wisdom\";");
        login(R"("town": [{"id": "a", "flag": 1, "objId": 0, "mapSize": 20, "tile": 1, "bg": 1,
                 "tileInfo": [], "mapInfo": []}])");
        store().completeInstallAssets();
        frames(3);
    }
    static DataManager& store() { return *dataManager(); }
    static RequestManager& requests() { return *gameManager()->getRequestManager(); }

    // Sends a request whose handler reads only the common keys.
    static Send plain(const std::string& act)
    {
        // The lambda keeps its own copy of the name, so it can be sent later or more than once.
        return [act] { requests().setRequest(act, "http://game", make<Dictionary>().get(), ""); };
    }
    void answer(const Send& send, const std::string& reply)
    {
        // Makes the request the first element, which is the one that the reply and the checks
        // below refer to.
        wire.sent.clear();
        send();
        frames(2);
        // Leaves just this helper when it fails; the calling test goes on.
        ASSERT_FALSE(wire.sent.empty());
        wire.reply(reply, 0);
        frames(2);
        EXPECT_FALSE(requests().getRcvManager()->knows(wire.sent[0].id)) << "its handler is still there";
        EXPECT_TRUE(!ui().getIndicatorView() || requests().getRcvManager()->isAwaited(nullptr))
            << "the player still waits";
    }
    // Replies to the request. Further requests that the reply causes stay unanswered.
    void answerOnly(const Send& send, const std::string& reply)
    {
        // Drops what the setup left open, so that it can't affect the indicator check. The second
        // reset leaves wire.sent alone, so a test can still look for follow-up requests there.
        requests().getRcvManager()->resetQueue();
        answer(send, reply);
        requests().getRcvManager()->resetQueue();
    }
    void succeed(const Send& send, const std::string& data)
    {
        // The data is pasted in as raw JSON, so a caller may pass "null" as well as an object.
        answerOnly(send, R"({"retv":"true","data":)" + data + "}");
    }
    void fail(const Send& send, const std::string& data)
    {
        answerOnly(send, R"({"retv":"false","data":)" + data + "}");
    }

    // A successful reply and the expected result after it.
    struct Case {
        const char* name;
        Send send;
        std::string data, has;
    };
    void expect(const std::function<std::string()>& look, std::initializer_list<Case> cases)
    {
        // The state is not reset between the cases: each expected text includes the effects of the
        // earlier ones, so their order matters.
        for (auto& one : cases) {
            SCOPED_TRACE(one.name);
            succeed(one.send, one.data);
            EXPECT_EQ(look(), one.has);
        }
    }

    static std::string purse()
    {
        return formatText("%d gold, %d cash, %d hearts, %lld exp, %d coupons, %d slots",
                          store().getUserGold(), store().getUserCash(), store().getUserHeart(),
                          store().getUserExp(), store().getUserCoupon(), store().getUserMarket());
    }
    static std::string inventory()
    {
        return each<MapObj>(store().getInvenArray(), [](auto& item) {
            return formatText("%d*%d", item.getObjID(), item.getAmount());
        });
    }
    static void give(int product, int amount)
    {
        auto item = MapObj::mapObjWithID(product);
        store().addItemToInven(item, amount);
    }
    static std::string town()
    {
        return each<MapObj>(store().getMapInfo(), [](auto& object) {
            return formatText("%lld at %d,%d", object.getUid(), object.getCol(), object.getRow());
        });
    }
    void loginWithTown()
    {
        // The record of object 130 has to exist before the login reads a town that uses it. In the
        // object's text the first field is the uid, and the ninth and tenth are column and row,
        // here 5,5.
        writeObjects({"id=130 type=6 width=1 height=1"});
        login(R"("homeLv": "3", "town": [{"id": "a", "flag": 1, "objId": 0, "mapSize": 20, "tile": 1, "bg": 1,
                 "tileInfo": [], "mapInfo": ["1|6|130|true|14|0|0|0|5|5|false|0"]}])");
    }
    static void visit(const std::string& friendId, const std::string& objects = "")
    {
        // Fills the store directly, without a request. The objects are quoted texts separated by
        // commas; their records must have been written before.
        uiManager()->setMenuMode(MenuMode::kFriendTown);
        auto user = JsonUtil::parse(R"({"uid":")" + friendId + R"(","lv":"9","exp":"1","town":[{"id":"f",
            "flag":"1","objId":"0","mapSize":"20","tile":"1","bg":"1","tileInfo":[],"mapInfo":[)" +
                                    objects + "]}]}");
        store().updateFriendTown(user);
        store().updateTownData();
    }

    void logIn()
    {
        // Sends the login request and leaves the answer to the test, unlike the inherited login().
        game.loginToGameSVR("http://game", "device", "app", "mac", "os", "id", "token", "1", "tel", "EN",
                            "key", "wifi");
    }
    static Ref<THAlertView> openAlert()
    {
        for (auto& child : ui().getUILayer()->getChildren()) {
            if (auto* alert = as<THAlertView>(child)) return alert;
        }
        return nullptr;
    }
    // Returns the open alert's text and removes the alert; empty when none is open.
    std::string alert()
    {
        // The Ref keeps the alert alive while its text is read and it is being closed.
        Ref<THAlertView> open = openAlert();
        if (!open) return {};
        std::string text = textIn(open);
        open->close();
        frames(2);
        return text;
    }
    static std::string textIn(Node* node)
    {
        // Searches depth first and returns the first text that isn't empty. A label ends the
        // search in its branch, even when it is empty.
        if (auto* label = as<Label>(node)) return label->getString();
        for (auto& child : node->getChildren()) {
            if (std::string text = textIn(child); !text.empty()) return text;
        }
        return {};
    }

    GameRequest game;
    SocialRequest social;
    Wire wire;
};
