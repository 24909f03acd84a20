/*
 * Checks the palette in the game's settings: its order of brightness, its answers for qualities it
 * has no colour for, and its icon for each gear type.
 */
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/schema/Character.h"
#include "settings/schema/GearType.h"
#include "ui/widgets/KitBench.h"

TEST_F(KitBench, ThePaletteGetsDarkerWithEachQualityAndKnowsFourOfThem) {
    auto& palette = LoadAsset<ConstantGameSettings>("ConstantGameSettings")->palette;
    float before = 1;
    for (auto quality : {GearQuality::Common, GearQuality::Great, GearQuality::Rare, GearQuality::Epic}) {
        auto [r, g, b, a] = palette.GetGradientBaseColorByRarity(quality);
        // Weighted as the eye sees red, green and blue. The exchange hands over the previous
        // brightness and stores this one, so each step must be darker by more than 0.03, and the
        // first must be below 0.97.
        float brightness = 0.3f * r + 0.59f * g + 0.11f * b;
        EXPECT_LT(brightness, std::exchange(before, brightness) - 0.03f) << NameOf(quality);
    }
    EXPECT_EQ(palette.GetColorByRarity(CharacterQuality::Legendary).a, 0);
    EXPECT_EQ(palette.GetTextColorByRarity(GearQuality(7)), Palette::defaultColor);
    for (auto& type : EnumeratorsOf(GearType()))
        EXPECT_EQ(palette.GetIconByGearType(GearType(type.number))->Name(), std::string("Receipt") + type.name);
    // Unlike the colours, an icon has no fallback: an unknown type fails.
    EXPECT_THAT(FailureOf([&] { palette.GetIconByGearType(GearType(5)); }), testing::HasSubstr("gt"));
}
