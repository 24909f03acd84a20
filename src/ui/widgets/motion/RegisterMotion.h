/*
 * Lets a caller register the motion widgets without including their headers.
 */
#pragma once

class Types;

void RegisterMotion(Types&);
