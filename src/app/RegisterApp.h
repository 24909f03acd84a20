#pragma once

class Types;

void RegisterApp(Types&);
