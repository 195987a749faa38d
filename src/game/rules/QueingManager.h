#pragma once

#include "data/Prelude.h"
#include "engine/scene/Node.h"

class GameRequest;
class MapObj;

// Collects what the player does on the field, so that a row of harvests is one request. Only one kind of work
// waits at a time: what waits is sent before another kind begins, so the server hears everything in order.
class QueingManager : public Node {
public:
    explicit QueingManager(GameRequest* request) : request_(request) {}

    void pushSowing(const MapObj* seed);
    void pushInstallFromShop(const MapObj* object);
    void pushInstallFromHouse(const MapObj* object);
    // `value`: the gold for it; 0 for what is thrown away.
    void pushSell(const MapObj* object, int count, FIELD_ACTION action, int value);  // sent at once
    void pushEdit(const MapObj* object, FIELD_ACTION action, int value);
    void push(const MapObj* object, FIELD_ACTION action);  // sent when no other follows for a moment

    // Each sends what waits, if it is of this kind.
    void fireSowing() { fire(Sowing); }
    void fireInstall() { fire(Install); }
    void fireSell() { fire(Sale); }
    void fireEdit(bool bulk);  // bulk: everything of a kind went to the storage
    void fireFieldAction() { fire(Field); }

    bool hasAction() const { return !waiting_->empty(); }
    void resetAllAction();  // nothing is sent

    void onEnter() override;

private:
    enum Kind { Sowing, Install, Sale, Edit, Field };

    void add(Kind kind, Ref<Dictionary> entry);
    void fire(Kind kind, bool bulk = false);
    Ref<Array> takeWaiting();
    void sendSoon();

    GameRequest* request_;
    Kind kind_ = Sowing;            // of what waits
    FIELD_ACTION installType_ = 0;  // where the last install came from: sent for its whole batch
    Ref<Array> waiting_ = make<Array>();
};
