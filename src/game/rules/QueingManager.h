#pragma once

#include "data/Prelude.h"
#include "engine/scene/Node.h"

class GameRequest;
class MapObj;

// Collects the player's actions on the field, so that several harvests in a row become one request. The queue
// holds one kind of action at a time and is sent before another kind is added. So the server gets all actions
// in order.
class QueingManager : public Node {
public:
    explicit QueingManager(GameRequest* request) : request_(request) {}

    void pushSowing(const MapObj* seed);
    void pushInstallFromShop(const MapObj* object);
    void pushInstallFromHouse(const MapObj* object);
    // `value` is the gold that the player gets; 0 when the object is thrown away.
    void pushSell(const MapObj* object, int count, FIELD_ACTION action, int value);  // sent immediately
    void pushEdit(const MapObj* object, FIELD_ACTION action, int value);
    void push(const MapObj* object, FIELD_ACTION action);  // sent after a short pause without further actions

    // Each sends the queue if it holds this kind of action.
    void fireSowing() { fire(Sowing); }
    void fireInstall() { fire(Install); }
    void fireSell() { fire(Sale); }
    void fireEdit(bool bulk);  // bulk: "store all" moved every object of a kind to the storage
    void fireFieldAction() { fire(Field); }

    bool hasAction() const { return !waiting_->empty(); }
    void resetAllAction();  // empties the queue without sending it

    void onEnter() override;

private:
    enum Kind { Sowing, Install, Sale, Edit, Field };

    void add(Kind kind, Ref<Dictionary> entry);
    void fire(Kind kind, bool bulk = false);
    Ref<Array> takeWaiting();
    void sendSoon();

    GameRequest* request_;
    Kind kind_ = Sowing;            // kind of the actions in the queue
    FIELD_ACTION installType_ = 0;  // the source of the last placed object; the request sends it for all
    Ref<Array> waiting_ = make<Array>();
};
