/*
 * Lists the sounds that have samples and shows them a page at a time on a fixed set of copied
 * buttons. Turn writes a sound's name into each button object, and Play posts whatever name is
 * there.
 */
#include "sound/SoundBoard.h"

#include <fmt/format.h>

#include "engine/sound/SoundBook.h"
#include "engine/sound/Sounds.h"
#include "engine/ui/controls/Button.h"

void SoundBoard::OnCreate() {
    for (auto& [name, sound] : Engine::Sounds().Book().All())
        if (sound.HasSamples()) names.push_back(name);
    for (int i = 0; i < keysOnPage; ++i) {
        auto& made = key->Copy(board.Get());
        // Captures the position, not a name, because turning the page renames the button.
        disposables += made.Find<Button>()->onClick.Subscribe([this, i] { Play(std::size_t(i)); });
        keys.push_back(&made);
    }
    Turn(0);
}

void SoundBoard::Turn(int pages) {
    if (keys.empty() || names.empty()) return;
    // Rounds up: 50 names at 24 a page make 3 pages.
    int count = (int(names.size()) + keysOnPage - 1) / keysOnPage;
    // Wraps both ways; adding count again handles a negative remainder, so -1 from page 0 of 3
    // gives page 2.
    page = ((page + pages) % count + count) % count;
    heading->SetValue(fmt::format("{} / {}", page + 1, count));
    auto next = std::size_t(page * keysOnPage);
    for (auto& each : keys) {
        each->SetActive(next < names.size());
        if (next >= names.size()) continue;
        each->name = names[next++];
        each->FindInChildren<Text>(Object::Look::All)->SetValue(each->name);
    }
}

void SoundBoard::Play(std::size_t index) {
    Hush();
    Engine::Sounds().Post(keys[index]->name, &Owner());
}

void SoundBoard::Hush() {
    Engine::Sounds().StopAll(&Owner());
}
