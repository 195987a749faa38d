/*
 * Adds a centred label that scales with the scene: at a height of 1000, the font size is 45.
 */
#include "quest/cutscene/SceneBoard.h"

Label* addBoardText(Node* scene, const std::string& text)
{
    const Size size = scene->getContentSize();
    const float line = size.height * 0.05f;
    return addLabel(
        scene, text, {Anchor::kBottom, {0, size.height * 0.0925f}},
        {.size = line * 0.9f, .width = size.width * 0.66f, .align = Align::Centre, .height = line},
        Anchor::kMiddle);
}
