/*
 * Searches the picture lists by name and lists the names that can be found. Searches and name
 * lists both skip null pictures, so each listed name leads to a picture.
 */
#include "settings/catalogue/ResourcesProvider.h"

// Goes through the list in order, so a later picture with the same name is never returned.
static std::shared_ptr<Icon> PictureNamed(const std::vector<std::shared_ptr<Icon>>& pictures, const std::string& name) {
    for (auto& picture : pictures)
        if (picture && picture->Name() == name) return picture;
    return nullptr;
}

// Keeps the list's order and repeats duplicate names.
static std::vector<std::string> PictureNames(const std::vector<std::shared_ptr<Icon>>& pictures) {
    std::vector<std::string> names;
    for (auto& picture : pictures)
        if (picture) names.push_back(picture->Name());
    return names;
}

// The pointer refers to an element of `icons`, so it is valid only while this object lives and
// that vector isn't changed.
const SpriteBalanceData* ResourcesProvider::GetIcon(const std::string& name) const {
    for (auto& icon : icons)
        if (icon.sprite && icon.sprite->Name() == name) return &icon;
    return nullptr;
}
// Unlike GetIcon(), this returns shared ownership, so the picture can outlive the list.
std::shared_ptr<Icon> ResourcesProvider::GetSprite(const std::string& name) const {
    auto* listed = GetIcon(name);
    return listed ? listed->sprite : nullptr;
}

std::shared_ptr<Icon> ResourcesProvider::GetGradient(const std::string& name) const {
    return PictureNamed(gradients, name);
}
std::shared_ptr<Icon> ResourcesProvider::GetAchievementIcon(const std::string& id) const {
    return PictureNamed(achievementsIcons, id);
}

std::vector<std::string> ResourcesProvider::GetIconNames() const {
    std::vector<std::string> names;
    for (auto& icon : icons)
        if (icon.sprite) names.push_back(icon.sprite->Name());
    return names;
}
std::vector<std::string> ResourcesProvider::GetGradientNames() const {
    return PictureNames(gradients);
}
std::vector<std::string> ResourcesProvider::GetAchievementIconNames() const {
    return PictureNames(achievementsIcons);
}
