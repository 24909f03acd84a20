#pragma once

class Types;

void RegisterSettings(Types&);
