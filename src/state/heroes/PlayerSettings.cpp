#include "state/heroes/PlayerSettings.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "engine/base/Error.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/catalogue/GameObjects.h"
#include "settings/schema/GameSettings.h"
#include "state/heroes/CharacterProgression.h"
#include "state/heroes/PreviewAttributes.h"
#include "state/records/PlayerState.h"

PlayerSettings::PlayerSettings() {
    for (auto& character : Runtime::GameSettings().data.characters)
        progression.push_back(std::make_unique<CharacterProgression>(character.name));
}
PlayerSettings::~PlayerSettings() = default;

const std::string& PlayerSettings::Character() const {
    for (auto& hero : progression)
        if (hero->isSelected) return hero->name;
    throw Error("no hero is selected");
}

void PlayerSettings::SetCharacter(const std::string& name) {
    auto& next = GetCharacterProgression(name);
    std::string previous;
    for (auto& hero : progression)
        if (std::exchange(hero->isSelected, false)) previous = hero->name;
    next.isSelected = true;
    Runtime::PlayerState().character = next.name;
    Runtime::EventService().Meta.HeroSetAsSelected.Publish(previous, next.name);
}

std::string PlayerSettings::PreviewedCharacter() const {
    for (auto& hero : progression)
        if (hero->isPreviewed) return hero->name;
    return {};
}

void PlayerSettings::SetPreviewedCharacter(const std::string& name) {
    for (auto& hero : progression) hero->isPreviewed = hero->name == name;
    Runtime::EventService().Meta.SetHeroPreview.Publish(name);
}

CharacterProgression& PlayerSettings::GetCharacterProgression(const std::string& name) const {
    for (auto& hero : progression)
        if (hero->name == name) return *hero;
    throw Error(fmt::format("CharacterProgression {} not found", name));
}

bool PlayerSettings::CanUpgrade(const std::string& name) const {
    return GetCharacterProgression(name).CanUpgradeRating() == CanUpgradeRatingResult::Success;
}

int PlayerSettings::GetCharacterLevel(const std::string& name) const {
    return GetCharacterProgression(name).level.Value();
}

int PlayerSettings::CharacterLevelUp(const std::string& name) {
    SetCharacterLevel(name, GetCharacterLevel(name) + 1);
    return GetCharacterLevel(name);
}

int PlayerSettings::CharacterRatingUP(const std::string& name) {
    auto& rating = GetCharacterProgression(name).rating;
    rating.SetValue(rating.Value() + 1);
    return rating.Value();
}

void PlayerSettings::SetCharacterLevel(const std::string& name, int level) {
    GetCharacterProgression(name).level.SetValue(level);
}

const Character& PlayerSettings::GetCharacterSettings(const std::string& name) {
    static const ::Character none;
    auto& rows = Runtime::GameSettings().data.characters;
    auto row = std::ranges::find(rows, name, &::Character::name);
    return row == rows.end() ? none : *row;
}

PlayerSettingsSync PlayerSettings::GetCharacterRuntimeSettings(const std::string& name) {
    return PlayerSettingsSync(name);
}

const PreviewAttributes* PlayerSettings::GetCharacterAttributes(const std::string& name) {
    for (auto& hero : Runtime::ConstantGameSettings().gameObjects->prefPlayers)
        if (hero->Name() == name) return hero->Root().Find<PreviewAttributes>();
    return nullptr;
}

CharacterQuality PlayerSettings::GetQuality(const std::string& name) {
    auto* attributes = GetCharacterAttributes(name);
    if (!attributes) throw Error(fmt::format("the hero {} has no template with PreviewAttributes", name));
    return attributes->Quality;
}

bool PlayerSettings::IsCharacterUsed(const std::string& name) {
    auto& used = Runtime::PlayerState().miscData.usedChars;
    return std::ranges::find(used, name) != used.end() || name == Runtime::GameSettings().data.startCharacter;
}

bool PlayerSettings::IsCharacterOpened(const std::string& name) const {
    return GetCharacterProgression(name).isOpen();
}

void PlayerSettings::Reload() {
    for (auto& hero : progression) hero->Reload();
}
