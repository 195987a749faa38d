/*
 * Gives the tests a phone with a local server and a player who is logged in, and the means to look
 * at both sides. Requests can go straight to the server with ask, told and accepts, or be sent by
 * the game and travel through its transport. The helpers read and change the server's account
 * directly, while store shows what the game believes. The objects of a town are kept as texts in
 * the account, and standing, started, entries and seedOn convert between these and MapObj.
 */
#pragma once

#include <gtest/gtest.h>

#include "data/files/JsonUtil.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "engine/core/Clock.h"
#include "host/phone/Phone.h"
#include "kit/Game.h"

inline Ref<Dictionary> dictionary(const std::string& json) { return JsonUtil::parse(json); }
inline std::string json(const Ref<Dictionary>& dictionary) { return JsonUtil::makeString(dictionary); }

// A logged-in player with the app's own tables. The game's requests go through its own transport.
class LocalServerTest : public testing::Test {
protected:
    // The tables have to be installed before login reads them, and the phone has to exist before a
    // request can be sent.
    LocalServerTest()
    {
        world.installAssets();
        phone = std::make_unique<Phone>(world.folder());
        login();
    }

    // Tests call this again to reload the game from the account's present state. It is a void
    // function because ASSERT_TRUE returns on failure, which a constructor doesn't allow.
    void login()
    {
        auto data = told("setLogin", R"({"kakaoID":"77"})");
        store().initAESGameData();
        store().setKDHost(data->dictionary("hosts"));
        ASSERT_TRUE(store().setUserInfo(data->dictionary("userInfo")));
        store().setServerTime(data->text("serverTime"));
        store().updateTownData();
    }
    void restart()
    {
        // Destroys the old phone first. A plain assignment would create the new one while the old
        // one still uses the folder.
        phone.reset();
        phone = std::make_unique<Phone>(world.folder());
    }

    // Sends a request directly to the server, without the game, and returns the reply.
    Ref<Dictionary> ask(const std::string& act, const std::string& parameters)
    {
        AESUtil cipher;
        std::string body = "{\"act\":\"" + act + "\",\"param\":" + parameters + "}";
        return dictionary(
            cipher.getDecryptWithRandomKey(phone->server.answer(cipher.getEncryptWithRandomKey(body))));
    }
    Ref<Dictionary> ask(const std::string& act, Ref<Dictionary> parameters)
    {
        return ask(act, JsonUtil::makeString(parameters));
    }
    template <class Parameters>
    Ref<Dictionary> told(const std::string& act, const Parameters& parameters)
    {
        // The Ref keeps the data alive after the reply around it is released at the end of this
        // statement.
        return Ref<Dictionary>(ask(act, parameters)->dictionary("data"));
    }
    bool accepts(const std::string& act, const std::string& parameters)
    {
        return ask(act, parameters)->boolean("retv");
    }

    static DataManager& store() { return *dataManager(); }
    LocalAccount& account() { return phone->server.account(); }
    int gold() { return account().user()->integer("gold"); }
    int stock(int id) { return account().count("inven", id); }

    // The first object with this id in the town.
    Ref<MapObj> standing(int id)
    {
        for (auto& text : all<String>(account().town("1")->array("mapInfo"))) {
            // Parses the text into a new object. Changes to it don't reach the account until it is
            // put back or sent with an act.
            auto object = MapObj::mapObjWithString(text->get());
            if (object && object->getObjID() == id) return object;
        }
        return nullptr;
    }
    // The object in the state that the game sends when growth or production begins.
    static Ref<MapObj> started(Ref<MapObj> object)
    {
        object->setState(1);
        // Begins 1.5 seconds from now, so a test that waits for the end has to add more than that
        // to the growth time. Clock times are in milliseconds, the growth time is in seconds.
        object->setStartTime(Clock::milliseconds() + 1500);
        object->setEndTime(object->getStartTime() + object->getTime_growth() * 1000);
        return object;
    }
    static std::string entries(const std::string& type, const Ref<MapObj>& object,
                               const std::string& product = "")
    {
        // Wraps the object in the form that the field acts expect: a town and a list with one
        // entry.
        return json(record({{"gameid", "1"},
                            {"obj", listOf({record({{"type", type},
                                                    {"objData", object->getObjectString()},
                                                    {"product", product}})})}}));
    }
    static Ref<MapObj> seedOn(const MapObj* field, int crop = 1)
    {
        auto seed = MapObj::mapObjWithID(crop);
        // The seed takes over the field's uid, which is how the server knows where it is sown.
        seed->setUid(field->getUid());
        seed->setState(0);
        return seed;
    }

    // Declared before the phone, so that it is destroyed after it.
    testkit::World world;
    std::unique_ptr<Phone> phone;
};
