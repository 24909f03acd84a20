#pragma once

#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "engine/world/Template.h"

/// The icon of one attempt: available or used.
class AttemptItem : public Component {
public:
    void Build(bool isActive);

private:
    std::shared_ptr<Icon> active, empty;
    Ref<Image> img;

public:
    FIELDS(AttemptItem, active, empty, img)
};

/// The attempts left for the hero run or, if there are none, the time until the next.
class AttemptInfo : public Component {
public:
    void UpdateView();
    void UpdateView(int energy);

    void OnCreate() override;
    void OnEnable() override;
    void OnStart() override;

private:
    Routine CountdownCoroutine();

    std::shared_ptr<Template> pref;
    Ref<Object> container;
    Ref<Text> text;
    std::vector<Ref<AttemptItem>> views;

    int maxEnergy = 0;
    Disposables countdownCoroutine;

public:
    FIELDS(AttemptInfo, pref, container, text, views)
};
