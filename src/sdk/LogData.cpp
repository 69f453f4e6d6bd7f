/*
 * Builds the data of a spend, turning each page below 1 into -1.
 */
#include "sdk/LogData.h"

LogData LogData::Get(int type, int forItemId, int count, int pageName) {
    return {pageName < 1 ? -1 : pageName, type, forItemId, count};
}
