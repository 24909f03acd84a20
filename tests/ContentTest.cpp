/*
 * Tests that the content can be read and that the names in it lead somewhere. ContentCheck first
 * collects the known terms, sounds and translations, then walks through a folder and logs an error
 * for each name without a match; the tests collect these errors with TakeErrors(). Scenes,
 * templates and other data end up in Fields(), which descends through described types until it
 * reaches texts. Further tests look at the drawings of models and the particles of effects, and
 * the last one runs the check on a small folder of deliberate faults.
 */
#include <fmt/format.h>

#include <regex>
#include <set>

#include "abilities/effects/RadiusSupportedFX.h"
#include "app/Game.h"
#include "battle/level/map/WorldStyle.h"
#include "engine/animation/Clip.h"
#include "engine/data/Document.h"
#include "engine/draw/Icon.h"
#include "engine/draw/models/Model.h"
#include "engine/draw/particles/ParticleView.h"
#include "engine/sound/SoundBank.h"
#include "engine/system/GameInfo.h"
#include "engine/text/Terms.h"
#include "engine/ui/graphics/Text.h"
#include "engine/world/Template.h"
#include "engine/world/Types.h"
#include "players/Gallery.h"
#include "support/PlayersDevice.h"
#include "support/TestEngine.h"
#include "ui/widgets/layouts/DynamicGrid.h"
#include "ui/widgets/layouts/FlexibleGridLayoutGroup.h"

namespace fs = std::filesystem;

namespace {

/// Reads all content, and logs each name in it to which nothing belongs, such as a sound or a text that doesn't exist.
class ContentCheck {
public:
    // Collects the names before any folder is checked, so a file can refer to a term or sound that
    // is defined in another folder. The engine has to exist already, since both this constructor
    // and the field `first` read from it.
    ContentCheck() {
        Engine::Assets().LoadAll();
        for (auto& name : Engine::Assets().NamesOf("Texts")) {
            auto file = LoadAsset<Texts>(name);
            for (auto& [term, text] : file->texts) {
                languages[file->language][term] = text;
                // Only the first language defines terms. One that appears solely in another
                // language is later reported by AssetFile as unknown.
                if (file->language == first) terms.insert(term);
            }
        }
        for (auto& name : Engine::Assets().NamesOf("SoundBank"))
            for (auto& [sound, how] : LoadAsset<SoundBank>(name)->sounds) sounds.insert(sound);
    }

    /// In content for players, all texts must be translated. Content for tests can be in English only.
    enum class For { Players, Tests };
    void Folder(const fs::path& folder, For whom = For::Players) {
        isForPlayers = whom == For::Players;
        for (auto& entry : fs::recursive_directory_iterator(folder)) {
            auto& path = entry.path();
            file = path.filename().string();
            if (path.extension() == ".cpp" || path.extension() == ".h") Source(ReadTextFile(path));
            // Assets have two extensions: "Sign.Template.yaml" has the stem "Sign.Template", which
            // splits into the name "Sign" and the type "Template". A file such as "game.yaml" has
            // only one and is passed over.
            if (path.extension() == ".yaml" && path.stem().has_extension())
                AssetFile(path.stem().stem().string(), path.stem().extension().string().substr(1), path);
        }
    }

private:
    void AssetFile(const std::string& name, const std::string& type, const fs::path& path) {
        // Only the folder that directly holds the file counts, not those further up.
        bool isForTesters = path.parent_path().filename() == "debug";
        if (type == "Scene") return Tree(LoadAsset<SceneTemplate>(name)->Root(), isForTesters);
        if (type == "Template") return Tree(LoadAsset<Template>(name)->Root(), isForTesters);
        if (type == "Clip")
            for (auto& event : LoadAsset<Clip>(name)->events) Call(event.call);
        if (type == "Texts")
            for (auto& [term, text] : LoadAsset<Texts>(name)->texts) {
                Expect(terms, "term", term);
                // Starts from the first language's file alone, so a term is compared once with
                // each language and not again from every translation.
                if (isForPlayers && LoadAsset<Texts>(name)->language == first) Translations(term, text);
            }
        if (type == "WorldStyle" || type == "WorldObjects") World(*LoadAsset<IWorldStyleData>(name));
        auto made = Engine::Types().Make<Asset>(type);
        // Texts and clips have been dealt with above, and a type without fields has nothing to
        // walk through.
        if (!made.thing || made.type->fields.empty() || type == "Texts" || type == "Clip") return;
        // Problems in the file aren't logged here, because loading the file has already logged them.
        Reading how{.document = file, .onProblem = [](auto) {}};
        // Reads the file into a fresh object, so that Fields() can go through it by its
        // description, without knowing the class.
        made.thing->ReadFile(ParseYaml(ReadTextFile(path), file), made.self, *made.type, how);
        Fields("", made.self, *made.type);
    }

    /// Without this effect, an enemy would appear in the section without any transition.
    void World(const IWorldStyleData& style) {
        if (!style.PrefEnemySpawn()) Log::Error(file + ": prefEnemySpawn is missing");
        if (!style.PrefPlayerSideEnemySpawn()) Log::Error(file + ": prefPlayerSideEnemySpawn is missing");
    }

    void Translations(const std::string& term, const std::string& original) {
        for (auto& [language, code] : Engine::Game().languages) {
            // For a language without any texts, [] adds an empty map, and each term is then
            // reported as missing in it.
            auto text = languages[language].find(term);
            if (text == languages[language].end() || text->second.empty())
                Log::Error(fmt::format("{}: \"{}\" is missing in {}", file, term, language));
            else if (Placeholders(text->second) != Placeholders(original))
                Log::Error(fmt::format("{}: \"{}\" has other placeholders in {}", file, term, language));
        }
    }

    // Compares as sets, so order and repetition don't matter: "{0} of {1}" agrees with "{1}: {0}",
    // but "{0} left" differs from "noch {1}".
    static std::set<std::string> Placeholders(const std::string& text) {
        static const std::regex place(R"(\{[^}]*\}|<sprite=[^>]*>)");
        return {std::sregex_token_iterator(text.begin(), text.end(), place), {}};
    }

    /// Logs a label that isn't translated, unless it contains only numbers, symbols, single letters or markup.
    void Untranslated(const ::Text& label) {
        // Two letters in a row count as a word. "x2 <sprite=Coin>" is reduced to "x2 " and passes,
        // while "Welcome" is reported.
        static const std::regex mark("<[^>]*>"), word("[A-Za-z]{2}");
        auto& text = label.Value();
        // A dotted text is left to Text(), which looks it up as a term; otherwise a mistyped term
        // would be reported twice.
        if (label.TermKey().empty() && !IsDotted(text) && std::regex_search(std::regex_replace(text, mark, ""), word))
            Log::Error(fmt::format("{}: the words \"{}\" are no term", file, text));
    }

    /// Checks an object and all its descendants. Objects whose names begin with "Debug" are for
    /// testers, and needn't be translated.
    void Tree(const Object& object, bool isForTesters) {
        // The mark passes down to the descendants but not to siblings, because each call has its
        // own copy.
        isForTesters |= object.name.starts_with("Debug");
        if (auto* label = object.Find<::Text>(); label && isForPlayers && !isForTesters) Untranslated(*label);
        // OnCreate() logs an error if a grid has less than one row or column.
        if (auto* grid = object.Find<FlexibleGridLayoutGroup>()) grid->OnCreate();
        if (auto* grid = object.Find<DynamicGrid>()) grid->OnCreate();
        // A component without a described type is skipped, as there are no fields to go through.
        for (auto* component : object.Components())
            if (auto& known = component->Class(); known.type) Fields("", known.self(component), *known.type);
        for (auto* child : object.Children()) Tree(*child, isForTesters);
    }

    // Elements of lists, optionals and maps keep the name of the field that holds them, so each
    // entry of a list named "stepSound" is checked as a sound. The fields of a record bring their
    // own names. The outermost call has no name to give and passes an empty one.
    void Fields(std::string_view field, void* place, const Type& type) {
        if (type.kind == Type::Kind::Text) Text(field, *static_cast<std::string*>(place));
        if (type.kind == Type::Kind::Record)
            type.EachField(place, [&](const Field& each, void* held) { Fields(each.name, held, each.type()); });
        if (type.kind == Type::Kind::List)
            for (std::size_t i = 0; i < type.count(place); ++i) Fields(field, type.at(place, i), type.element());
        // An optional without a value gives a null place, which must not be followed.
        if (type.kind == Type::Kind::Optional && type.at(place, 0)) Fields(field, type.at(place, 0), type.element());
        // Visits the values of a map, not its keys.
        if (type.kind == Type::Kind::Map)
            type.each(place, [&](auto*, auto* held) { Fields(field, const_cast<void*>(held), type.element()); });
    }

    // "comon.cancel" is dotted; "wait." isn't, because its only dot comes last, and a text without
    // a dot gives npos, which fails the same comparison. In an empty text, text[0] is the
    // terminating zero and already fails the first test.
    static bool IsDotted(const std::string& text) {
        return std::islower(text[0]) && text.find(' ') == text.npos && text.find('.') < text.size() - 1;
    }

    /// The name of the field tells whether the text is a sound or a term. A text such as
    /// "texts.with.dots" is a term too.
    void Text(std::string_view field, const std::string& text) {
        // An empty field names nothing, so there is nothing to look up.
        if (text.empty()) return;
        if (field == "sound" || field.ends_with("Sound")) Expect(sounds, "sound", text);
        // A field called "text" can also hold plain words, so it counts as a term only if it's
        // dotted.
        if (field == "term" || field.ends_with("Term") || (field == "text" && IsDotted(text)))
            Expect(terms, "term", text);
    }

    /// Checks the sounds and terms that are named in C++ code.
    void Source(const std::string& code) {
        // Accepts only a complete literal, followed by a comma or a closing bracket. A name that
        // is put together, as in Find("a." + key), doesn't match and is left alone.
        static const std::regex call(
            R"re(^(Terms|Sound)(?:s?\(\)\.(?:Find|FindOrSame|Post|Stop)|ByName)\("([^"]+)"[,)])re");
        // Plain searches find the candidates, and the expression then decides. Going on from at +
        // 1 also finds a second call on the same line.
        for (auto* start : {"Terms().", "Sounds().", "SoundByName("})
            for (auto at = code.find(start); at != code.npos; at = code.find(start, at + 1)) {
                std::smatch found;
                // Cuts the code at the end of the line, or takes the rest if no line follows.
                // `line` must stay alive as long as `found`, whose matches point into it.
                auto line = code.substr(at, code.find('\n', at) - at);
                if (!std::regex_search(line, found, call)) continue;
                found[1] == "Terms" ? Expect(terms, "term", found[2]) : Expect(sounds, "sound", found[2]);
            }
    }

    // It's enough that one registered component, or one of its base types, lists the method. The
    // search isn't limited to the components of the animated object.
    void Call(const std::string& method) {
        for (auto& [name, known] : Engine::Types().Components())
            for (auto* type = known->type; type; type = type->base)
                if (std::ranges::count(type->methods, method, &Method::name)) return;
        Log::Error(fmt::format("{}: no component can be called with \"{}\"", file, method));
    }

    void Expect(const std::set<std::string>& known, std::string_view kind, const std::string& name) {
        if (!known.contains(name)) Log::Error(fmt::format("{}: there is no {} \"{}\"", file, kind, name));
    }

    std::set<std::string> terms, sounds;
    // The language whose terms and placeholders the others are measured against.
    const std::string first = Engine::Game().languages.begin()->first;
    // Language, then term, then text.
    std::map<std::string, std::map<std::string, std::string>> languages;
    // The name of the file being checked, which begins the messages.
    std::string file;
    bool isForPlayers = true;
};

}  // namespace

TEST(ContentTest, EveryAssetCanBeReadAndAllThatItNamesIsThere) {
    PlayersDevice device;
    auto options = device.Options().engine;
    TestEngine test(options);
    // AssetFile makes assets by the name of their type, so the game's types have to be registered
    // before the check.
    RegisterGame(Engine::Types());
    Engine::Types().Add<Gallery>();
    for (auto& name : Engine::Assets().NamesOf("Icon")) EXPECT_TRUE(LoadAsset<Icon>(name)->In({8, 8})) << name;
    ContentCheck check;
    check.Folder(options.content[0]);
    // Test content is exempt from the checks for translations and untranslated labels, but the
    // sounds and terms it names must still exist.
    check.Folder(options.content[1], ContentCheck::For::Tests);
    // The sources lie beside the first content folder.
    check.Folder(options.content[0].parent_path() / "src");
    // Turns each logged error into a failure of its own, so a single run shows them all.
    for (auto& error : test.TakeErrors()) ADD_FAILURE() << error;
}

// Draws each piece into a square of 100 by 100 dots and counts the strong ones on the border. A
// piece that reaches the border is taken to be cut off by its box.
TEST(ContentTest, EveryPieceOfAFigureLiesInsideItsBox) {
    PlayersDevice device;
    TestEngine test(device.Options().engine);
    RegisterGame(Engine::Types());
    for (auto& name : Engine::Assets().NamesOf("Model")) {
        auto model = LoadAsset<Model>(name);
        for (auto& piece : model->pieces) {
            constexpr int size = 100;
            auto dots = model->drawing->Group(piece.group)->Dots({size, size});
            int cut = 0;
            for (int i = 0; i < size * size; ++i) {
                // The dots lie row by row: 199 is the last of the second row, as 199 % 100 is 99.
                // Those below 100 form the first row, and those from 9900 on the last.
                bool isAtEdge = i % size == 0 || i % size == size - 1 || i < size || i >= size * (size - 1);
                // The shift comes before the comparison, so it's the dot's top byte that has to
                // exceed 128.
                if (isAtEdge && dots[std::size_t(i)] >> 24 > 128) ++cut;
            }
            EXPECT_EQ(cut, 0) << model->drawing->Name() << ".svg: the data-box of " << piece.group << " is too small";
        }
    }
}

/// Nobody starts the particles of an effect that has a NoopRadiusSupportFX.
TEST(ContentTest, EveryEffectWithoutARadiusPlaysAtOnce) {
    PlayersDevice device;
    TestEngine test(device.Options().engine);
    RegisterGame(Engine::Types());
    for (auto& name : Engine::Assets().NamesOf("Template")) {
        auto effect = LoadAsset<Template>(name);
        // Looks for the component on the root only, while the particles below are gathered from
        // its children.
        if (!effect->Root().Find<NoopRadiusSupportFX>()) continue;
        for (auto* particles : effect->Root().FindAllInChildren<ParticleView>(Object::Look::All))
            EXPECT_TRUE(particles->playsAtOnce) << name << ": " << particles->Owner().name;
    }
}

// Checks the check itself: the files hold eight faults, and exactly eight errors are expected, so
// a fault that is overlooked and a false alarm both fail the test.
TEST(ContentTest, EachKindOfFaultIsFoundByItsFile) {
    Folder content;
    // Names two languages, so that Translations() has German to compare with English.
    content.Write("game.yaml", "{name: Test, languages: {English: en, German: de}}");
    content.Write("English.Texts.yaml", "{language: English, texts: {a.lonely: Hi, a.count: '{0} left'}}");
    // Lacks a.lonely and has {1} where English has {0}, which gives one error of each kind.
    content.Write("German.Texts.yaml", "{language: German, texts: {a.count: 'noch {1}'}}");
    // Only "Welcome" is a fault here; the child shows that a number with a sprite is accepted.
    content.Write("Sign.Template.yaml", "{Text: {text: Welcome}, children: [{Text: {text: 'x2 <sprite=Coin>'}}]}");
    content.Write("Broken.Scene.yaml", "- {name: A, Nonsense: {}}");
    content.Write("Label.Template.yaml", "Text: {text: comon.cancel}");
    content.Write("Swing.Clip.yaml", "{length: 1, events: [{at: 0, call: OnAtack}], poses: [{at: 0}]}");
    content.Write("Odd.Gadget.yaml", "{}");
    content.Write("Bell.cpp", "Engine::Sounds().Post(\"Dong\");");
    TestEngine test({.content = {content.path}});
    ContentCheck().Folder(content.path);
    using testing::HasSubstr;
    // The order is left open because a directory is listed in no fixed order.
    EXPECT_THAT(test.TakeErrors(),
                testing::UnorderedElementsAre(HasSubstr("Broken.Scene.yaml:1"), HasSubstr("Gadget"),
                                              HasSubstr("comon.cancel"), HasSubstr("OnAtack"), HasSubstr("Dong"),
                                              HasSubstr("a.lonely"), HasSubstr("a.count"), HasSubstr("Welcome")));
}
