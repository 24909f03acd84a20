#pragma once

class Types;

void RegisterAds(Types&);
