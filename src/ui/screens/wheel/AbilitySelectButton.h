#pragma once

#include <functional>

#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "engine/world/Object.h"

class Ability;

/// One of the wheel's offers, as a card to tap.
class AbilitySelectButton : public Component {
public:
    std::function<void(std::shared_ptr<Ability>)> OnPress;

    void SetAbility(std::shared_ptr<Ability>);
    void Reset();
    /// It comes out of its reel.
    void AnimateToTarget();
    void AnimateAway(const std::shared_ptr<Ability>& chosen);
    void HandleClick();

private:
    Ref<FadeGroup> border;
    Ref<Image> icon, ground;
    Ref<Text> title, description;
    glm::vec2 target{0};
    std::optional<glm::vec2> baseAnchorPos;
    std::shared_ptr<Ability> ability;

public:
    FIELDS(AbilitySelectButton, border, icon, ground, title, description, target)
    CALLS(HandleClick)
};
