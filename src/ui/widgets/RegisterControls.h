#pragma once

class Types;

/// What is pressed, counted, read and laid out.
void RegisterControls(Types&);
