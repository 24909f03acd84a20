/*
 * Swaps the pictures, enemies and models inside a section in place. Replacements are found by the
 * name of the original, and what has no entry stays as it is, except that such a picture still
 * goes through the dyes if there are some.
 */
#include "battle/level/look/Disguise.h"

#include "battle/level/map/MapItems.h"
#include "engine/draw/arena/IconView.h"
#include "engine/draw/models/ModelView.h"

void Disguise::PutOn(Object& section) const {
    if (!pictures.empty() || !dyes.empty())
        for (auto* view : section.FindAllInChildren<IconView>(Object::Look::All))
            if (view->icon) view->icon = InsteadOf(view->icon);
    for (auto* item : section.FindAllInChildren<MapItemEnemy>(Object::Look::All)) {
        auto other = item->data ? enemies.find(item->data->Name()) : enemies.end();
        if (other != enemies.end()) item->data = other->second;
    }
    if (models.empty()) return;
    for (auto* view : section.FindAllInChildren<ModelView>(Object::Look::All)) {
        auto other = view->model ? models.find(view->model->Name()) : models.end();
        if (other != models.end()) view->model = other->second;
    }
}

/// Each picture is recoloured only once, and kept for later battles.
std::shared_ptr<Icon> Disguise::InsteadOf(const std::shared_ptr<Icon>& icon) const {
    if (auto other = pictures.find(icon->Name()); other != pictures.end()) return other->second;
    if (dyes.empty()) return icon;
    // A picture seen for the first time gets an empty entry here, which is filled below through
    // the reference. The key shares ownership of the original.
    auto& known = dyed[icon];
    if (!known)
        known = icon->Recoloured([this](Colour colour) {
            // Each dye works on the result of the one before, so their order matters.
            for (auto& dye : dyes) colour = dye.On(colour);
            return colour;
        });
    return known;
}
