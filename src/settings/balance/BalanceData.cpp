#include "settings/balance/BalanceData.h"

#include "engine/data/Data.h"

TYPE_OF_THIS_SOURCE(BalanceData)
