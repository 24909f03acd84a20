/*
 * Restarts the game from a prepared save and waits until the menu has settled, so that a test can
 * begin there at once. The static helpers work on the game that is running now: they read or
 * change the player's state directly, or look through the loaded scenes.
 */
#pragma once

#include "core/Runtime.h"
#include "engine/ui/graphics/Text.h"
#include "game/PlayedGame.h"
#include "settings/schema/GameSettings.h"
#include "state/currencies/ResourceSettings.h"
#include "state/gear/EquipData.h"
#include "state/heroes/CharacterProgression.h"
#include "state/heroes/PlayerSettings.h"

/// The game in its menu, with a player who has completed his first battle.
class HomeGame : public PlayedGame {
protected:
    HomeGame() {
        // The game that runs so far has to end first, so that nothing it still saves can replace
        // the state written next.
        test.reset();
        device->Write("preferences/PlayerState", PlayersDevice::save);
        Start();
        Play("expect scene Main within 5\nwait 0.6");
    }

    static FloatVariable& Coins() { return *Runtime::ResourceSettings().coins; }
    static CharacterProgression& Hero(const char* name) {
        return Runtime::PlayerSettings().GetCharacterProgression(name);
    }
    // Adds one more piece even if he already owns one of this name. The whole list is set anew,
    // and the returned gear is the object in that list.
    static std::shared_ptr<EquipGear> Give(const char* name, GearQuality quality = GearQuality::Common, int level = 1) {
        auto all = Runtime::EquipData().Gear();
        all.push_back(std::make_shared<EquipGear>(Runtime::GameSettings().InstantiateGear(name), quality, level));
        Runtime::EquipData().SetGear(all);
        return all.back();
    }

    /// Finds an object by its name, even if it is inactive.
    static Object& Named(std::string_view name) {
        // With several objects of one name, the first in the order of the scenes and roots wins.
        for (auto& scene : Engine::Scenes().All())
            for (auto* root : scene->Roots())
                if (auto* found = root->FindDeep(name)) return *found;
        throw Error("nothing is called " + std::string(name));
    }
    static bool IsOpen(std::string_view scene) { return Engine::Scenes().Find(scene) != nullptr; }
};
