/*
 * Registers the component, so that FindClass can find it by type.
 */
#include "game/app/SteamManager.h"

REGISTER_CLASS(SteamManager)
