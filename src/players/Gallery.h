#pragma once

#include <string>
#include <vector>

#include "core/events/ReactiveProperty.h"
#include "engine/world/Template.h"

/// Runs the gallery of widgets: turns its pages and handles its buttons, as a screen would. It finds its objects by
/// name.
class Gallery : public Component {
public:
    void Say(const std::string& words);
    void Open(const std::string& scene);
    void Buy();
    void Explain(int id);
    void Give(int amount);
    void FlyCoins();
    void AddCard();
    void RemoveCard();
    void RaiseStat();
    void SetWheelSpeed(float speed) { wheelSpeed = speed; }
    /// Blocks all input except for the marker "Allowed", until the player taps that.
    void Block();

    void OnCreate() override;

private:
    Object& Named(std::string_view name) const;
    template <class T>
    T& The(std::string_view name) const {
        return *Named(name).Find<T>();
    }
    Routine ShowExplanation(int id);
    Routine Fly();

    std::vector<Ref<Object>> pages;
    ReactiveProperty<int> freeItems{1};
    float wheelSpeed = 0, stat = 12.5f;
    int cards = 0;

public:
    FIELDS(Gallery, pages)
    CALLS(Say, Open, Buy, Explain, Give, FlyCoins, AddCard, RemoveCard, RaiseStat, SetWheelSpeed, Block)
};
