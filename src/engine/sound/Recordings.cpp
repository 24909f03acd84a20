/*
 * Renders sounds to 16-bit samples on another thread and keeps them by the address of the sound,
 * so that later requests share them.
 */
#include "engine/sound/Recordings.h"

#include "engine/sound/SoundBook.h"
#include "engine/system/Threads.h"

/// Also removes loops that aren't playing, since each takes megabytes and can be rendered again quickly.
void Recordings::Make(std::vector<const KnownSound*> sounds, std::shared_ptr<const SoundBook> book) {
    // A count of 1 means that only `made` holds the recording. A voice that plays it, or a thread
    // that renders it, holds another reference.
    std::erase_if(made, [](auto& one) { return one.first->loop && one.second.use_count() == 1; });
    std::erase_if(sounds, [&](auto* sound) { return made.contains(sound); });
    std::vector<std::pair<const KnownSound*, std::shared_ptr<Recording>>> work;
    for (auto* sound : sounds) work.emplace_back(sound, made[sound] = std::make_shared<Recording>());
    // The thread shares ownership of the book, which its synthesizer refers to.
    OnThread([work = std::move(work), book = std::move(book)] {
        for (auto& [sound, recording] : work) {
            auto samples = book->MakeSynthesizer().Render(*sound);
            recording->samples.reserve(samples.size() * 2);
            for (auto sample : samples)
                for (float side : {sample.x, sample.y}) recording->samples.push_back(std::int16_t(side * 32767));
            // Set last, because the mixer reads `samples` as soon as this is true.
            recording->ready = true;
            recording->ready.notify_all();
        }
    });
}

std::shared_ptr<const Recording> Recordings::Of(const KnownSound& sound, const std::shared_ptr<const SoundBook>& book) {
    if (!made.contains(&sound)) Make({&sound}, book);
    return made[&sound];
}
