#include "game/ui/battle/UICoolTimeSprite.h"

#include "engine/base/Log.h"
#include "game/battle/actions/ActionSelectSkillBase.h"

REGISTER_CLASS(UICoolTimeSprite)

void UICoolTimeSprite::Init(ActionSelectSkillBase*, const std::string&, const std::string&) {
  NOT_BUILT;
}
