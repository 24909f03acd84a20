/*
 * Plays the sound in every case, then looks the text up as a term and shows it for 2 seconds
 * unless it is empty.
 */
#include "ui/screens/popups/Refusal.h"

#include "core/GameSceneManager.h"
#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/text/Terms.h"
#include "sound/SoundsManager.h"

void ShowRefusal(std::string_view termOrWords) {
    Runtime::SoundsManager().UI.PlayRefusal();
    if (!termOrWords.empty()) GameSceneManager::ShowGlobalMessage(Engine::Terms().FindOrSame(termOrWords), 2);
}
