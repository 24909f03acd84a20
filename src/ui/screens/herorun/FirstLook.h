#pragma once

#include <vector>

#include "engine/ui/Visual.h"

/// Shows the parts of a page one after another when the player sees it for the first time, so that he can take in what
/// is new. A tap shows the next part at once. Who plays without tutorials sees the whole page.
class FirstLook : public Component {
public:
    void OnEnable() override;

private:
    Routine Show();

    std::vector<Ref<FadeGroup>> parts;  // the first one is visible from the start
    std::string lesson;                 // the player's state keeps under this name that he has seen the page
    float pause = 1.2f;                 // seconds before the next part

public:
    FIELDS(FirstLook, parts, lesson, pause)
};
