#include "engine/base/Log.h"
#include "game/battle/actions/ActionSelectSkillBase.h"
#include "game/battle/buffs/CmptBuffDebuff.h"
#include "game/battle/unit/Unit.h"

REGISTER_CLASS(CmptBuffDebuff)

void CmptBuffDebuff::Execute(const std::shared_ptr<BuffEvent>&, std::function<void()>) {
  NOT_BUILT;
}
void CmptBuffDebuff::RemoveExecute(int, bool, bool) {
  NOT_BUILT;
}

bool CmptBuffDebuff::IsExecution(eEventType) const {
  NOT_BUILT;
  return {};
}
bool CmptBuffDebuff::HasBuff() const {
  NOT_BUILT;
  return {};
}
bool CmptBuffDebuff::HasDebuff() const {
  NOT_BUILT;
  return {};
}
bool CmptBuffDebuff::HasDebuff(eEventType) const {
  NOT_BUILT;
  return {};
}
bool CmptBuffDebuff::HasBuffIcon(eBuffIconType) const {
  NOT_BUILT;
  return {};
}
std::shared_ptr<CmptBuffDebuff::sExecute> CmptBuffDebuff::FindBuffDebuffByFuncTypeOrNull(eBOFuncType, int) const {
  NOT_BUILT;
  return {};
}
std::shared_ptr<CmptBuffDebuff::sExecute> CmptBuffDebuff::FindBuffDebuffByIdOrNull(int) const {
  NOT_BUILT;
  return {};
}

void CmptBuffDebuff::RemoveSuperArmorBuff(int) {
  NOT_BUILT;
}
std::shared_ptr<sActiveIconInfo> CmptBuffDebuff::ShowOwnerBuffDebuffIcon(const BuffEvent&) {
  NOT_BUILT;
  return {};
}

void CmptBuffDebuff::Clear() {
  NOT_BUILT;
}
void CmptBuffDebuff::ClearAllRepeat() {
  NOT_BUILT;
}
void CmptBuffDebuff::ClearAllDebuff() {
  NOT_BUILT;
}
void CmptBuffDebuff::ClearAllBuff() {
  NOT_BUILT;
}
void CmptBuffDebuff::RemoveDebuffById(int) {
  NOT_BUILT;
}
void CmptBuffDebuff::RemoveDebuff(int, bool) {
  NOT_BUILT;
}
void CmptBuffDebuff::RemoveDebuff(eEventType) {
  NOT_BUILT;
}
void CmptBuffDebuff::RemoveBuff(int) {
  NOT_BUILT;
}
