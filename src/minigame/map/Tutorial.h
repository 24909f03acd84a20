#pragma once

#include "engine/draw/arena/ArenaView.h"
#include "engine/world/Template.h"

namespace RozizuzuZizizod {

class RoadNode;

/// Until the player's first move, arrows mark the roads that the squad can take; after a few seconds a hand points too.
class Tutorial : public Component {
public:
    static inline Ref<Tutorial> Instance;

    static RoadNode* StartNode();
    void SpawnWays();
    /// The hand points to the nodes that can be reached, one after the other.
    Routine SpawnHand();
    void GoToPlace(const RoadNode&);
    /// Converts a position on the map into pixels of the screen, from its lower left corner.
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
