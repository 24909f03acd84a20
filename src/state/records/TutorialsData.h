/*
 * Holds the saved progress of the tutorials by their id; a newly added entry begins at step 0,
 * neither done nor playing, and without trigger data.
 */
#pragma once

#include <optional>
#include <string>

#include "engine/data/Type.h"

struct TriggerData {
    std::string heroName;

    SAVED_FIELDS(TriggerData, heroName)
};

struct TutorialData {
    int currentStep = 0;
    bool isDone = false;
    bool isPlay = false;
    std::optional<TriggerData> triggerData;

    SAVED_FIELDS(TutorialData, currentStep, isDone, isPlay, triggerData)
};

struct AllTutorialsData {
    OrderedMap<std::string, TutorialData> allTutorials;  ///< the tutorials by their id

    SAVED_FIELDS(AllTutorialsData, allTutorials)
};
