/*
 * Checks how terms are looked up in the player's language, how a change of language is told and
 * remembered, and how numbers and values get into a text. The first test runs two engines one
 * after the other on the same folders, so the second one must read the choice that the first has
 * stored.
 */
#include "engine/text/Terms.h"

#include "engine/system/Device.h"
#include "engine/text/WriteNumbers.h"
#include "support/TestEngine.h"

TEST(Terms, SpeakThePlayersLanguage) {
    Folder folder;
    folder.Write("game.yaml", "languages: {English: en, Deutsch: de-DE}");
    folder.Write("English.Texts.yaml", "{language: English, texts: {yes: Yes, bye: Bye}}");
    folder.Write("German.Texts.yaml", "{language: Deutsch, decimalSign: \",\", texts: {yes: Ja}}");
    folder.Write("GermanShop.Texts.yaml", "{language: Deutsch, texts: {shop: Laden}}");
    {
        TestEngine test({.data = folder.path / "player", .content = {folder.path}});
        // Neither language of the game is French, so the lookups below come from English.
        Engine::Device().language = "fr";
        auto& terms = Engine::Terms();
        EXPECT_EQ(terms.Find("yes"), "Yes");
        EXPECT_EQ(terms.FindIn("Deutsch", "yes"), "Ja");
        EXPECT_EQ(terms.Find("nothing"), "");
        EXPECT_EQ(terms.FindOrSame("nothing"), "nothing");
        EXPECT_EQ(WriteNumbers("0.6 of 12345.5"), "0.6 of 12 345.5");
        int changes = 0;
        terms.languageChanged.Subscribe([&] { ++changes; });
        terms.SetLanguage("Deutsch");
        terms.SetLanguage("Deutsch");
        EXPECT_EQ(changes, 1);
        EXPECT_EQ(WriteNumbers("0.6/h, not 1.20.3 or 9."), "0,6/h, not 1.20.3 or 9.");
    }
    TestEngine test({.data = folder.path / "player", .content = {folder.path}});
    EXPECT_EQ(Engine::Terms().Find("shop"), "Laden") << "the choice is remembered";
    EXPECT_EQ(Engine::Terms().Find("bye"), "Bye") << "it isn't translated yet";
}

TEST(Terms, TakeValues) {
    // The value put in for {0} is itself "{1}" and stays so, because inserted text isn't searched
    // again.
    EXPECT_EQ(FillIn("{0} of {1}, {0}!", {"{1}", "3"}), "{1} of 3, {1}!");
    EXPECT_EQ(FillIn("Day {DAY_NUMBER} {", "DAY_NUMBER", "7"), "Day 7 {");
}
