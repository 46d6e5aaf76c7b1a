/*
 * Shows how many AP or BP the player has and, while they are below the maximum, the time until
 * more come. Show fills the display and starts a timer of one second; its callback is expected to
 * call CountDown, which fills it again and stops the timer once the maximum is reached.
 */
#include "game/ui/framework/TicketDisplay.h"

#include "engine/ui/TextLabel.h"
#include "game/data/GameConfig.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/FGlobalTimer.h"
#include "game/ui/framework/FLocalizeString.h"
#include "game/ui/framework/UIGoodsUnit.h"

bool TicketDisplay::Fill() const {
  const GameInfo& info = GameInfo::Instance();
  const UserData& user = GameInfo::Instance().UserData();
  const bool ap = type == eGOODSTYPE::AP;
  const std::int64_t now = user.Goods[+type];
  const int max = ap ? GameSupport::GetMaxAP(true) : info.GameConfig().BPMaxCount;
  // At or above the maximum nothing is counted down: 120 of 100 hides the time and centres the
  // number.
  const bool fillsUp = now < max;
  unit->InitGoodsUnit(type, now, max);
  SceneObject& label = unit->kTextLabel->object();
  label.SetLocalPosition({label.local().position.x, fillsUp ? 6.0f : 0.0f, 0});  // the time stands below it
  remain->object().SwitchOn(fillsUp);
  if (fillsUp)
    FLocalizeString::SetLabel(remain, GameSupport::GetRemainTimeString(ap ? user.APRemainTime : user.BPRemainTime,
                                                                       GameSupport::GetCurrentServerTime()));
  return fillsUp;
}

void TicketDisplay::Show(std::function<void()> eachSecond, bool isRealTime) const {
  // A timer of 0 means none is running, so calling Show again doesn't add a second one.
  if (Fill() && timer == 0) timer = FGlobalTimer::Instance().AddTimer(1, std::move(eachSecond), isRealTime);
}

bool TicketDisplay::CountDown() const {
  if (Fill()) return true;
  Stop();
  return false;
}

void TicketDisplay::Stop() const {
  // The timers may already be gone when this runs, so it asks before using the instance.
  if (timer != 0 && FGlobalTimer::HasInstance()) FGlobalTimer::Instance().RemoveTimer(timer);
  timer = 0;
}
