/*
 * Fades a widget while it overlaps a fighter on the screen. OnLateFrame asks CoversFighter in each
 * frame and hands the answer to NextOpacity, which gives the FadeGroup its next opacity; without a
 * FadeGroup nothing is checked.
 */
#include "ui/hud/TranslucentBeforeEnemies.h"

#include <algorithm>

#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/look/Translucent.h"
#include "battle/level/map/CurrentMap.h"
#include "engine/Engine.h"
#include "engine/draw/Screen.h"
#include "engine/draw/arena/ArenaView.h"
#include "engine/draw/models/ModelView.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/Visual.h"
#include "ui/hud/BesideHero.h"

void TranslucentBeforeEnemies::OnLateFrame() {
    if (auto* group = Owner().Find<FadeGroup>())
        group->opacity = NextOpacity(group->opacity, CoversFighter(), opacity, seconds);
}

bool TranslucentBeforeEnemies::CoversFighter() const {
    auto* view = ArenaView::Current();
    auto* widget = Rectangle::Of(&Owner());
    if (!view || !widget || !Runtime::InBattleNow() || !Runtime::OnBattle().LevelController) return false;
    const auto corners = widget->WorldCorners();
    const glm::vec2 size = corners[2] - corners[0];
    // World corners count y upwards and the screen counts it downwards: with a screen 1000 high,
    // an upper corner at 900 gives a top edge at 100.
    const Rect shown{{corners[0].x, Engine::Screen().Size().y - corners[2].y}, size};
    // The width and height of a small enemy on the screen, in units of the arena.
    constexpr glm::vec2 small{1.4f, 1.8f};
    if (const auto hero = RoomOfHero(*view); heroToo && hero && !shown.Common(*hero).IsEmpty()) return true;
    return std::ranges::any_of(CurrentMap().GetEnemies(BattleSide::Enemy()), [&](const Combat* enemy) {
        if (enemy->isDie || !enemy->Owner().IsActive()) return false;
        const glm::vec2 feet = view->ToPixels(enemy->Owner().Position()), least = small * view->PixelsPerUnit();
        auto coversHeight = [&](float height) {
            // The figure stands on its feet: it is centred on them sideways and reaches up by its
            // height.
            const glm::vec2 figure{least.x, height};
            return !shown.Common({feet - figure * glm::vec2(0.5f, 1), figure}).IsEmpty();
        };
        if (coversHeight(least.y)) return true;
        // Tries a figure that reaches up to the widget's top edge, and looks for the model only if
        // that one overlaps. For a widget from y 100 to 300 and feet at 500, the height tried is
        // 400; a model whose top is at 280 then counts as covered.
        const bool standsBelow = coversHeight(feet.y - shown.at.y);  // only then does it matter how tall he is
        auto* model = standsBelow ? enemy->Owner().FindInChildren<ModelView>() : nullptr;
        return model && coversHeight(feet.y - view->ToPixels(model->Top()).y);
    });
}
