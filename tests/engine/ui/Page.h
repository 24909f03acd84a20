/*
 * Builds a running engine with one canvas from a short text and drives it like a player: a finger
 * is put on an object by its name, moved and lifted, with frames run after each step so that the
 * interface can react. The text is written as a scene into a folder of its own, which the engine
 * reads as content. The lookups by name throw if an object or component is missing, so a mistake
 * in a test is reported with that name.
 */
#pragma once

#include <fmt/format.h>

#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/Ui.h"
#include "engine/world/Scenes.h"
#include "engine/world/Types.h"
#include "support/Folder.h"
#include "support/TestEngine.h"

/// A canvas with objects that a test defines in a short text, and functions that simulate a finger on them.
class Page {
public:
    using Folders = std::vector<std::filesystem::path>;
    /// `more`: additional content folders, which the objects need.
    explicit Page(std::string_view children, const std::function<void(Types&)>& add = {}, Folders more = {})
        : test({.content = Written(children, std::move(more))}) {
        // The types must be known before the scene is loaded, as its text may name them.
        if (add) add(Engine::Types());
        Engine::Scenes().LoadNow("Page");
        test.Frames();
    }

    Object& operator[](std::string_view name) const {
        // Looks only below the first root, so take a reference before an object gets
        // SetParent(nullptr).
        auto* found = Engine::Scenes().Find("Page")->Roots()[0]->FindDeep(name);
        if (!found) throw Error(fmt::format("the page has no {}", name));
        return *found;
    }
    template <class T>
    T& Get(std::string_view name) const {
        auto* found = (*this)[name].Find<T>();
        if (!found) throw Error(fmt::format("{} has no {}", name, TypeOf<T>().name));
        return *found;
    }

    /// Left, top, width and height of an object, in the units of its parent. The origin is
    /// the parent's upper left corner.
    glm::vec4 Box(std::string_view name) const {
        auto& rectangle = Get<Rectangle>(name);
        auto* parent = Rectangle::Of(rectangle.Owner().Parent());
        // Corner 1 is the upper left one. Heights count upwards here, so the result is flipped
        // with the parent's height.
        glm::vec2 upperLeft = parent->FromScreen(rectangle.WorldCorners()[1]) - parent->Box().at;
        return {upperLeft.x, parent->Size().y - upperLeft.y, rectangle.Size()};
    }

    glm::vec2 Middle(std::string_view name) const {
        auto corners = Get<Rectangle>(name).WorldCorners();
        return (corners[0] + corners[2]) * 0.5f;
    }
    void MoveTo(glm::vec2 pixels) {
        Engine::Input().Move(pixels / Engine::Screen().Size());
        test.Frames();
    }
    void Press(std::string_view name) {
        MoveTo(Middle(name));
        Engine::Input().Press();
        test.Frames();
    }
    void Release() {
        Engine::Input().Release();
        test.Frames();
    }
    void Tap(std::string_view name) {
        Press(name);
        Release();
    }

    // Must stay declared before the engine: initialising that one calls Written, which already
    // uses this folder.
    Folder content;
    TestEngine test;

private:
    Folders Written(std::string_view children, Folders more) const {
        content.Write("Page.Scene.yaml", fmt::format("- {{name: Canvas, Canvas: {{}}, children: [{}]}}", children));
        more.push_back(content.path);
        return more;
    }
};

inline testing::Matcher<glm::vec4> IsBox(float left, float top, float width, float height) {
    return testing::Truly([=](glm::vec4 box) { return glm::distance(box, {left, top, width, height}) < 0.1f; });
}
inline void PrintTo(const glm::vec4& box, std::ostream* out) {
    *out << fmt::format("[{}, {}, {}, {}]", box.x, box.y, box.z, box.w);
}
