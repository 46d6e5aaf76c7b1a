#include "game/battle/actions/ActionUSkillBase.h"

#include "engine/base/Log.h"

void ActionUSkillBase::Init(int, const SkillRows&) {
  NOT_BUILT;
}
void ActionUSkillBase::OnStart(ActionParam) {
  NOT_BUILT;
}
Routine ActionUSkillBase::UpdateAction() {
  NOT_BUILT;
  co_yield NextFrame();
}
void ActionUSkillBase::OnEnd() {
  NOT_BUILT;
}
void ActionUSkillBase::EndDirector() {
  NOT_BUILT;
}
void ActionUSkillBase::ResetBT() {
  NOT_BUILT;
}
Routine ActionUSkillBase::EndUSkill() {
  NOT_BUILT;
  co_yield NextFrame();
}
