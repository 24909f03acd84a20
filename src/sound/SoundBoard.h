#pragma once

#include "engine/ui/graphics/Text.h"
#include "engine/world/Template.h"

/// A screen for sound designers, with a button for every sound of the game. Each new sound stops the last one.
class SoundBoard : public Component {
public:
    void OnCreate() override;
    void OnDisable() override { Hush(); }
    void Turn(int pages);
    void Hush();

private:
    void Play(std::size_t key);

    std::shared_ptr<Template> key;  // template of a button with a text
    Ref<Object> board;
    Ref<Text> heading;
    int keysOnPage = 24, page = 0;
    std::vector<std::string> names;
    std::vector<Ref<Object>> keys;

public:
    FIELDS(SoundBoard, key, board, heading, keysOnPage)
    CALLS(Turn, Hush)
};
