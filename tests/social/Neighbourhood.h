#pragma once

#include <gtest/gtest.h>

#include <algorithm>

#include "data/files/JsonUtil.h"
#include "data/store/DataManager.h"
#include "engine/scene/Director.h"
#include "host/phone/Phone.h"
#include "host/server/Records.h"
#include "kit/Steps.h"
#include "kit/Town.h"
#include "ui/kit/Kit.h"

// A player with the local server's neighbours, who reaches everything by tapping.
class Neighbourhood : public testing::Test {
protected:
    static constexpr float kSettles = 0.6f;  // seconds until a reply has arrived and a window has opened

    void press(const std::string& what) { testkit::press(town.game(), what, kSettles); }
    // The town's buttons hide while nobody touches the field. A tap on the hills shows them again.
    void wakeButtons()
    {
        town->tap(380, 130);
        town->step(kSettles);
    }

    void pressInTown(const std::string& button)
    {
        wakeButtons();
        press(button);
    }
    // Taps beside the node that shows this text. `way` goes right and up from its centre, in design units.
    void pressBeside(const std::string& what, Point way)
    {
        Point at = pixelOf(what, way);
        town->tap(at.x, at.y);
        town->step(kSettles);
    }
    Point pixelOf(const std::string& what, Point way = {})
    {
        const Node* node = town->find(what);
        if (!node) throw std::runtime_error(what + " isn't shown");
        Point at = node->convertToWorldSpace(fromMiddle(way.x, way.y).on(node));
        return {at.x, Director::shared().getWinSize().height - at.y};
    }
    void pressFriend(const std::string& nick) { pressBeside(nick, {0, 70}); }
    void confirm() { press("notifSelect_btnOk_D"); }
    void cancel() { press("notifSelect_btnCancle_D"); }

    void openFriends() { pressInTown("gnv_btnFriend2_D"); }
    void visit(const std::string& nick)
    {
        openFriends();
        pressFriend(nick);
        town->step(4);
    }

    void openOwnPage()
    {
        wakeButtons();
        town->tap(50, 50);  // the player's picture in the corner
        town->step(kSettles);
    }

    void typeInto(const std::string& button, const std::string& text)
    {
        press(button);
        ASSERT_TRUE(town->type(text + "\n"));
        town->step(kSettles);
    }

    // Pulls a list in the middle of the screen past its end and waits until the next page has loaded.
    void pullForMore(Point from, Point to)
    {
        for (int i = 0; i < 6; ++i) town->drag(from.x, from.y, to.x, to.y, 0.3f);
        town->step(3);
    }

    void openInvites()
    {
        openFriends();
        press("friends_btnInvite_D");
    }

    // The visible nodes that show this text or picture, from the back to the front
    static std::vector<Node*> all(const std::string& part, Node* node = Director::shared().getRunningScene())
    {
        std::vector<Node*> found;
        if (!node->isVisible()) return found;
        if (contains(node->describe(), part) && !as<MenuItem>(node)) found.push_back(node);
        for (auto& child : node->getChildren())
            std::ranges::copy(all(part, child), std::back_inserter(found));
        return found;
    }
    // The requests of this kind since the last call
    std::vector<Ref<Dictionary>> sent(const std::string& act) { return testkit::sent(town.game(), act); }
    void replyOnce(const std::string& act, const Ref<Dictionary>& data, bool success = true)
    {
        auto reply = record({{"retv", success ? "true" : "false"}, {"data", data}});
        town->phone().server.replyOnce(act, JsonUtil::makeString(reply));
    }

    testkit::Town town;
};
