#pragma once

#include <glm/glm.hpp>

#include <vector>

/// Places of cards: a large one on top, the others in two columns below it. Each rectangle holds the card's middle,
/// measured from the upper left corner, and its size. No screen uses it.
struct CustomGridLayout {
    static constexpr float gap = 65, statsBodyHeight = 700;
    std::vector<glm::vec4> rects;
    float totalHeight, openedCardTotalHeight;

    CustomGridLayout(float containerWidth, int elements) {
        const float cell = (containerWidth - gap) / 2;
        const int rows = (elements + 1) / 2;
        auto card = [](float x, float y, float size) { return glm::vec4(x + size / 2, y - size / 2, size, size); };
        rects.push_back(card(0, 0, containerWidth));
        for (int i = 0; i < 2 * rows; ++i)
            rects.push_back(
                card(float(i % 2) * (cell + gap), -(containerWidth + gap) - float(i / 2) * (cell + gap), cell));
        openedCardTotalHeight = containerWidth + gap + statsBodyHeight;
        totalHeight = 2 * gap + containerWidth + gap + float(rows) * (cell + gap);
    }
};
