/*
 * Shows buffs and debuffs as timed icons, one of a kind in each row. Add takes the picture from
 * IconOf, lists a new record and lets Restart run Hide on the world; Hide switches the picture on,
 * counts the time, and at the end takes the record out and has the row arranged. Pictures are made
 * once and used again, so two timers must not run on one picture: the older would switch it off
 * under the newer.
 */
#include "game/ui/battle/BuffDebuffIcons.h"

#include <algorithm>
#include <cstdlib>

#include "engine/render/SceneCamera.h"
#include "engine/scene/Clock.h"
#include "engine/ui/AtlasSprite.h"
#include "engine/ui/LayoutGrid.h"
#include "game/battle/buffs/BuffEnums.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/world/World.h"
#include "game/data/BattleConfig.h"
#include "game/data/Tables.h"
#include "game/ui/battle/UIHpBar.h"

REGISTER_CLASS(UIBuffDebuffIcon)
REGISTER_CLASS(UI3DBuffDebuffIcon)

// ---- One icon

void sActiveIconInfo::Set(eBuffIconType type, SceneObject* icon, float seconds, bool flash) {
  *this = {type, icon, seconds, 0, flash, {}};
}
// Hide reads the time at each step, so a running icon lasts its full duration again without a new
// timer.
void sActiveIconInfo::ResetCheckDuration() {
  checkDuration = 0;
  SetColour({1, 1, 1, 1});
}
void sActiveIconInfo::SetColour(Colour colour) const {
  if (!sprite) return;
  if (auto* view = sprite->Own<Widget>())
    view->colour = colour;
  else if (auto* flat = sprite->Own<WorldSprite>())
    flat->colour = colour;
}

// ---- Both rows

static SceneObject* NewIcon(SceneObject& like, const std::string& sprite) {
  SceneObject* icon = Copy(like);
  icon->SwitchOn(false);
  icon->name = sprite;
  icon->HangUnder(like.parent(), false);
  if (auto* view = icon->Own<AtlasSprite>())
    view->sprite = sprite;
  else if (auto* flat = icon->Own<WorldSprite>())
    flat->sprite = sprite;
  return icon;
}

// Those that the template doesn't have are made like its first one, with the sprite of their member's name.
template <class T>
static SceneObject* IconAmong(eBuffIconType type, std::vector<Ref<T>>& buffs, std::vector<Ref<T>>& debuffs) {
  const std::string name(NameOf(type));
  // The first buff is the template for both lists, so without it there is no icon at all, not even
  // a debuff.
  if (type == eBuffIconType::None || name.empty() || buffs.empty() || !buffs[0]) return nullptr;
  std::vector<Ref<T>>& icons = +type > 0 ? buffs : debuffs;
  const std::size_t number = static_cast<std::size_t>(std::abs(+type));
  // Kind -3 is the third debuff, at index 2. A list of one grows to three, and the gap stays empty
  // until that kind is asked for.
  icons.resize(std::max(icons.size(), number));
  Ref<T>& icon = icons[number - 1];
  if (!icon) icon = NewIcon(buffs[0]->object(), name)->template Own<T>();
  return &icon->object();
}

void BuffIconRow::Init(Unit* parent) {
  m_parent = parent;
}

ActiveIcon BuffIconRow::Add(eBuffIconType buffIconType, float duration, bool buffIconFlash) {
  SceneObject* sprite = IconOf(buffIconType);
  World* world = World::Current();
  if (!sprite || duration <= 0 || !world) return {};
  auto icon = std::make_shared<sActiveIconInfo>();
  icon->Set(buffIconType, sprite, duration, buffIconFlash);

  // One icon a kind: that which lasts longer.
  const auto same = std::find_if(m_listVisibleIcon.begin(), m_listVisibleIcon.end(),
                                 [&](const ActiveIcon& shown) { return shown->buffIconType == buffIconType; });
  if (same == m_listVisibleIcon.end()) {
    m_listVisibleIcon.push_back(icon);
  } else {
    const ActiveIcon old = *same;
    // An old icon of 10 s with 4 gone has 6 left: a new one of 5 s is turned down, one of 6 s
    // takes its place, at the front.
    if (duration < old->duration - old->checkDuration) return {};
    Component::Halt(old->cr);
    old->cr = {};
    m_listVisibleIcon.erase(same);
    m_listVisibleIcon.insert(m_listVisibleIcon.begin(), icon);
  }
  Restart(icon);
  Arrange();
  return icon;
}

void BuffIconRow::Restart(const ActiveIcon& icon) {
  Component::Halt(icon->cr);
  // Goes on from checkDuration, so a restarted icon keeps the time it has used up.
  if (World* world = World::Current()) world->Run(Hide(this, icon), icon->cr);
}

// Static, and with a Ref to the row, because it runs on the world and may outlive the row. The
// picture is then still switched off, but no list is touched.
Routine BuffIconRow::Hide(Ref<BuffIconRow> row, ActiveIcon icon) {
  if (icon->sprite) icon->sprite->SwitchOn(true);
  icon->SetColour({1, 1, 1, 1});
  float alpha = 1, direction = -1;
  for (; icon->checkDuration < icon->duration; icon->checkDuration += Clock::kStepTime) {
    const BattleConfig& config = Tables::Battle();
    if (icon->buffIconFlash && icon->duration - icon->checkDuration <= config.BuffDebuffIconFlashTime) {
      // alpha falls from 1 to 0 in BuffDebuffIconFlashDuration seconds and climbs back in as many;
      // the clamp makes it hit the ends exactly, where it turns.
      alpha = Clamp01(alpha + direction * Clock::kStepTime / config.BuffDebuffIconFlashDuration);
      if (alpha <= 0 || alpha >= 1) direction = -direction;
      icon->SetColour({1, 1, 1, alpha});
    }
    co_yield NextStep();
  }
  icon->cr = {};
  if (icon->sprite) icon->sprite->SwitchOn(false);
  if (!row) co_return;
  std::erase(row->m_listVisibleIcon, icon);
  row->Arrange();
}

// The timers of those that are forgotten end, too: a newer icon of their kind may use the same picture.
void BuffIconRow::HideIcons(bool forget) {
  for (const ActiveIcon& icon : m_listVisibleIcon) {
    // Without forget the timers go on unseen, and RestartCoroutine can bring the pictures back.
    if (icon->sprite) icon->sprite->SwitchOn(false);
    if (!forget) continue;
    Component::Halt(icon->cr);
    icon->cr = {};
  }
  if (forget) m_listVisibleIcon.clear();
}

// ---- On the play panel

SceneObject* UIBuffDebuffIcon::IconOf(eBuffIconType buffIconType) {
  return IconAmong(buffIconType, sprBuffs, sprDebuffs);
}
void UIBuffDebuffIcon::Arrange() {
  if (auto* grid = Below<LayoutGrid>()) grid->Arrange();
}
void UIBuffDebuffIcon::RestartCoroutine() {
  // A copy, since an icon that should end at once takes itself out of the list.
  const std::vector<ActiveIcon> icons = m_listVisibleIcon;
  for (const ActiveIcon& icon : icons)
    if (icon->cr) Restart(icon);
  Arrange();
}

// ---- In the scene

SceneObject* UI3DBuffDebuffIcon::IconOf(eBuffIconType buffIconType) {
  return IconAmong(buffIconType, sprBuffs, sprDebuffs);
}
void UI3DBuffDebuffIcon::Show(bool show) {
  for (const auto* icons : {&sprBuffs, &sprDebuffs})
    for (const auto& icon : *icons)
      if (icon) icon->SwitchOn(show);
}

void UI3DBuffDebuffIcon::Reposition() {
  constexpr float kMetres = 0.01f;
  const int count = static_cast<int>(m_listVisibleIcon.size()), line = std::max(1, numWidth);
  // Centres the widest line. At width 30 with 4 in a line, 6 icons start at -45; the fifth is back
  // at -45, one heightPerIcon lower.
  const float left = -0.5f * static_cast<float>(widthPerIcon * (std::min(line, count) - 1));
  for (int i = 0; i < count; ++i) {
    const float x = left + static_cast<float>(widthPerIcon * (i % line)),
                y = -static_cast<float>(heightPerIcon * (i / line));
    if (SceneObject* sprite = m_listVisibleIcon[i]->sprite.get()) sprite->SetLocalPosition(Vec3{x, y, 0} * kMetres);
  }
}

void UI3DBuffDebuffIcon::OnAfterFrame() {
  if (!m_parent || !SceneCamera::Main()) return;
  // The dead show no icons, and their timers stop, too.
  if (m_parent->curHp() <= 0) return End();
  const bool lies = m_parent->aniEvent() && m_parent->aniEvent()->IsLyingAni();
  object().SetPosition(OverHead(*m_parent, lies ? m_parent->addIconLyingPos : m_parent->addIconPos,
                                m_parent->aniEvent() && !lies ? 1 : 0.5f, false));
  FaceCamera(object());
}
