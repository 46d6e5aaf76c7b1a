#include "game/net/records/PktMsgType.h"

PktMsgType::~PktMsgType() = default;
