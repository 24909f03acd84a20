#pragma once

class Types;

/// Buttons, cards, counters, texts, tabs, popovers and layouts.
void RegisterControls(Types&);
