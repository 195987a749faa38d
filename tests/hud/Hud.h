#pragma once

#include <gtest/gtest.h>

#include "data/files/JsonUtil.h"
#include "data/store/DataManager.h"
#include "kit/Steps.h"
#include "kit/Town.h"
#include "ui/kit/Kit.h"
#include "ui/kit/TimeTexts.h"
#include "ui/screens/UIManager.h"

// Taps the buttons one after another, and waits after each tap until its window has opened.
inline void press(testkit::Town& town, std::initializer_list<std::string> buttons)
{
    for (auto& button : buttons) {
        testkit::press(town.game(), button, 0.7f);
    }
}

// The rectangle of a node in the window.
inline Rect boxOf(const Node* node) { return node->worldTransform().apply(Rect({}, node->getContentSize())); }
