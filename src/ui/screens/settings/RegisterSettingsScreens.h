#pragma once

class Types;

void RegisterSettingsScreens(Types&);
