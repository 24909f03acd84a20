#include "settings/balance/BalanceData.h"

TYPE_OF_THIS_SOURCE(BalanceData)
