/*
 * Shows the labels of one stage reward and whether it is selected. SetupView ties the marker to a
 * reward's index, and UpdateSelected later compares that index with the selected one. Both end in
 * SetState, which remembers the last state and so decides between an instant change, an animation
 * and nothing at all.
 */
#include "ui/screens/claims/goals/StageRewardElement.h"

#include "engine/flow/Moves.h"

void StageRewardElement::SetupView(const std::string& chapterText, const std::string& stageText, bool isSelected,
                                   int index) {
    modelIndex = index;
    chapter->SetValue(chapterText);
    stage->SetValue(stageText);
    SetState(isSelected);
}

void StageRewardElement::UpdateSelected(int currentSelectedModelIndex) {
    // A marker that was never set up has no index and stays as it is.
    if (modelIndex) SetState(currentSelectedModelIndex == *modelIndex);
}

void StageRewardElement::SetState(bool isSelected) {
    // Filling a marker again with an unchanged selection starts no new animation.
    if (!lastState)
        SetStateInstant(isSelected);
    else if (*lastState != isSelected)
        SetStateAnimated(isSelected);
    lastState = isSelected;
}

void StageRewardElement::SetStateInstant(bool isSelected) {
    wings->SetActive(isSelected);
    Owner().SetLocalScale(glm::vec3(isSelected ? selectedSize : notSelectedSize));
}

void StageRewardElement::SetStateAnimated(bool isSelected) {
    if (isSelected) {
        wings->SetActive(true);
        // The wings may still have their full size from before they were hidden, so they are set
        // to 0 to grow from there.
        wings->SetLocalScale(glm::vec3(0));
    }
    ScaleTo(*wings, isSelected ? 1.f : 0.f, 0.5f).Ease(Ease::Linear);
    ScaleTo(*content, isSelected ? selectedSize : notSelectedSize, 0.4f).Ease(isSelected ? Ease::InCirc : Ease::Linear);
}
