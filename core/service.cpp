/*
 * Defines the regional settings with their values at program start.
 */
#include "core/service.h"

int g_serviceType = kKoreanService;
int g_serverType = 0;
int g_codePage = 949;
bool g_readFolder = false;
