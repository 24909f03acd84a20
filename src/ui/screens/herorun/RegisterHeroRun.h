#pragma once

class Types;

void RegisterHeroRun(Types&);
