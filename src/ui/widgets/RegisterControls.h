#pragma once

class Types;

/// Registers buttons, cards, counters, texts, tabs, popovers and layouts.
void RegisterControls(Types&);
