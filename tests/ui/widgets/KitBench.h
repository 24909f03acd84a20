/*
 * Gives widget tests an engine and a bare canvas to which game templates are copied, with helpers
 * to reach their parts by name and to tap them. The game's types are registered in the
 * constructor, before a test can load a template.
 */
#pragma once

#include "app/Game.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/graphics/Text.h"
#include "engine/world/Template.h"
#include "support/PlayersDevice.h"
#include "support/TestEngine.h"

/// An empty canvas for templates of the game, without the game itself.
class KitBench : public testing::Test {
protected:
    KitBench() {
        RegisterGame(Engine::Types());
        canvas.Add<Canvas>();
    }

    Object& Put(std::string_view name) { return LoadAsset<Template>(name)->Copy(&canvas); }
    template <class T>
    static T& In(const Object& object, std::string_view name) {
        return *object.FindDeep(name)->Find<T>();
    }
    static std::string Says(const Object& object, std::string_view name) { return In<Text>(object, name).Value(); }
    void Tap(const Object& object, int frames = 1) {
        // Corners 0 and 2 lie diagonally, so half their sum is the centre. Dividing by the screen
        // size turns it into a share of the screen.
        auto corners = object.Find<Rectangle>()->WorldCorners();
        Engine::Input().Move((corners[0] + corners[2]) * 0.5f / Engine::Screen().Size());
        Engine::Input().Press();
        test.Frames(frames);
        Engine::Input().Release();
        test.Frames();
    }

    // Members are built in this order: the device comes first because the engine starts with its
    // options.
    PlayersDevice device;
    TestEngine test{device.Options().engine};
    Object& canvas = Object::Make("Canvas");
};
