#pragma once

#include <string>

#include "engine/world/Component.h"

class TutorialService;

/// Marks the screen to which the tutorial `tutorialId` belongs: if the tutorial has `forceContextCheck`, it starts only
/// while the canvas of this object is the topmost one.
class TutorialContext : public Component {
public:
    std::string tutorialId;

    /// Whether no other canvas covers this one.
    bool CanShowNow() const;
    bool Equals(const TutorialContext& other) const { return tutorialId == other.tutorialId; }

    void OnCreate() override;
    void OnDestroy() override;

    FIELDS(TutorialContext, tutorialId)

private:
    Ref<TutorialService> service;
};
