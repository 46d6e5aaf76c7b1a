/*
 * Registers the small marker components, and with them FGroupCheck from its own header.
 */
#include "game/ui/framework/Markers.h"

#include "engine/ui/PushButton.h"
#include "engine/ui/TextureView.h"
#include "game/ui/framework/FGroupCheck.h"

REGISTER_CLASS(FCheck)
REGISTER_CLASS(FIndex)
REGISTER_CLASS(FMask)
REGISTER_CLASS(FMemberVariable)
REGISTER_CLASS(FGroupCheck)
