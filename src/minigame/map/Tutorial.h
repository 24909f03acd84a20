#pragma once

#include "engine/draw/arena/ArenaView.h"
#include "engine/world/Template.h"

namespace RozizuzuZizizod {

class RoadNode;

/// Until the first move, arrows lie on the roads that the squad can take; who still waits is shown a hand.
class Tutorial : public Component {
public:
    static inline Ref<Tutorial> Instance;

    static RoadNode* StartNode();
    void SpawnWays();
    /// From one node that can be reached to the next.
    Routine SpawnHand();
    void GoToPlace(const RoadNode&);
    /// In pixels of the screen, from its lower left.
    glm::vec3 ToUIPos(glm::vec3 pos) const;
    void SetState(bool state);
    void StopTutorial();

    void OnCreate() override { Instance = this; }
    void OnStart() override { Run(Hint()); }

private:
    Routine Hint();
    void ShowHandAt(const RoadNode&);

    Ref<ArenaView> Camera;
    std::shared_ptr<Template> WayOriginal;
    Ref<Object> OverlayCanvas;
    std::vector<Ref<Object>> TutorialHands;
    Ref<Object> WorldCanvas;
    std::vector<Ref<Object>> SpawnedWays;

public:
    FIELDS(Tutorial, Camera, WayOriginal, OverlayCanvas, TutorialHands, WorldCanvas)
};

}  // namespace RozizuzuZizizod
