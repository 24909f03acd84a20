#pragma once

#include <string>

#include "engine/world/Component.h"

class TutorialService;

/// Names the canvas that it lies on as the one on which a tutorial may start.
class TutorialContext : public Component {
public:
    std::string tutorialId;

    /// No other sheet lies over that canvas.
    bool CanShowNow() const;
    bool Equals(const TutorialContext& other) const { return tutorialId == other.tutorialId; }

    void OnCreate() override;
    void OnDestroy() override;

    FIELDS(TutorialContext, tutorialId)

private:
    Ref<TutorialService> service;
};
