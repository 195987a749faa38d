#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

class MapObj;

// The panel that a card's detail button opens. It shows what an object produces, and how long that takes, for
// trees, sheds, factories, theme parks, vaults and landmarks. For other records it is empty.
class ItemInfoPanel : public Layer {
public:
    ItemInfoPanel();
    ~ItemInfoPanel() override;
    using Layer::init;
    bool init(MapObj* item, bool fromStorage);
    void keepBelow(float y);  // moves the panel down if its upper edge is above `y`

private:
    void setBackground(const char* picture, float top);
    void DoInitialTree();
    void DoInitial();  // for sheds, factories and theme parks
    void DoInitialVault(bool fromStorage);
    void DoInitialLandMark();  // shows the next level of the landmark at each call

    void addTitle(Node* parent, const std::string& text, float down, Color color);
    void addLine(UI_ICON_TYPE icon, const std::string& text, Point fromTopLeft, float size = 24);
    void addExperience(float captionX, float down);
    void addIngredients();
    void addTerm(bool fromStorage);
    std::string productName() const;
    std::string productPrice() const;  // empty if the product is unknown
    std::string growthTime() const;

    Ref<MapObj> item_;
    Weak<Node> background_, shownStep_;
    int nextStep_ = 1;
};
