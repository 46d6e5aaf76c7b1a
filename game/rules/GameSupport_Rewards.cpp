/*
 * Turns rewards and table rows into what the player sees: filled slots, names, icons, drop chances
 * and level texts, with helpers for lobby music and tweens beside them. For a slot,
 * UpdateSlotByRewardData puts the widgets into a known state, LookOf maps the reward's type and
 * index to a SlotLook, and the widgets are filled from that. A look without an icon path goes to
 * ShowGoods, which sets a named sprite; otherwise Icon loads a texture. GetProductName switches on
 * the same reward type separately, so a new type needs a case in both places.
 */
#include <algorithm>
#include <optional>

#include "engine/ui/AtlasSprite.h"
#include "engine/ui/TextLabel.h"
#include "engine/ui/TextureView.h"
#include "engine/ui/ValueTween.h"
#include "game/app/ResourceMgr.h"
#include "game/app/SoundManager.h"
#include "game/data/GameTable_Rows.h"
#include "game/data/RewardData.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RewardRows.h"
#include "game/rules/RuleTools.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/SlotLook.h"
#include "game/ui/framework/UIGoodsUnit.h"

// Texts
constexpr int kPackage = 1307;

// The path is used as it stands. Callers add ".png" for characters, costumes, cards and user
// marks, but not for weapons, gems, items and badges.
static Texture* Icon(const std::string& path) {
  return ResourceMgr::Instance().LoadFromAssetBundle<Texture>("icon", path);
}

// ---- The slot of a reward

static std::string CharacterIcon(const GameTable::Character::Param& character, int costume) {
  // Icon "A" with costume 3 gives "Icon/Char/MainSlot/MainSlot_A_3.png".
  return "Icon/Char/MainSlot/MainSlot_" + character.Icon + "_" + std::to_string(costume) + ".png";
}

// Empty when the type has no case here or its table row is missing: those cases break out of the
// switch to the last return, and the caller then stops filling the slot.
static std::optional<SlotLook> LookOf(const RewardData& reward) {
  const GameTable& table = Tables::Game();
  GameInfo& info = GameInfo::Instance();
  switch (reward.GetRewardType()) {
    case eREWARDTYPE::GOODS: {
      SlotLook look = SlotLook::Plain("goodsbgSlot_1", "");
      look.count = Text(+eTEXTID::GOODSTEXT, {reward.Value});
      return look;
    }
    case eREWARDTYPE::CHAR:
      if (const auto* row = table.FindCharacter(reward.Index)) {
        SlotLook look = SlotLook::Plain("itembgSlot_weapon_4", CharacterIcon(*row, row->InitCostume));
        // A character the player already has is shown as inactive.
        look.inactive = info.GetCharDataByTableID(row->ID) != nullptr;
        return look;
      }
      break;
    case eREWARDTYPE::WEAPON:
      if (const auto* row = table.FindWeapon(reward.Index))
        return SlotLook::Graded(row->Grade, "Icon/Item/" + row->Icon);
      break;
    case eREWARDTYPE::GEM:
      if (const auto* row = table.FindGem(reward.Index))
        return SlotLook::Simple(row->Grade, SlotLook::LevelText(1), "Icon/Item/" + row->Icon);
      break;
    case eREWARDTYPE::CARD:
      if (const auto* row = table.FindCard(reward.Index))
        return SlotLook::Graded(row->Grade, "Icon/Item/" + row->Icon + ".png");
      break;
    case eREWARDTYPE::COSTUME: {
      const auto* row = table.FindCostume(reward.Index);
      const auto* character = row ? table.FindCharacter(row->CharacterID) : nullptr;
      // A costume needs two rows, its own for the grade and its character's for the icon name. If
      // either is missing there is no look.
      if (!character) break;
      SlotLook look = SlotLook::Plain("itembgSlot_" + std::to_string(row->Grade), CharacterIcon(*character, row->ID));
      // Inactive in two cases: the player lacks the character who would wear it, or already holds
      // the costume.
      look.inactive = !info.GetCharDataByTableID(character->ID) || info.HasCostume(row->ID);
      return look;
    }
    case eREWARDTYPE::ITEM:
      if (const auto* row = table.FindItem(reward.Index))
        return SlotLook::Simple(row->Grade, Text(+eTEXTID::GOODSTEXT, {reward.Value}), "Icon/Item/" + row->Icon);
      break;
    case eREWARDTYPE::USERMARK:
      if (const auto* row = table.FindUserMark(reward.Index)) {
        SlotLook look = SlotLook::Plain("goodsbgSlot_1", "Icon/User/" + row->Icon + ".png");
        look.inactive = info.IsUserMark(row->ID);
        return look;
      }
      break;
    case eREWARDTYPE::BADGE:
      if (const auto* row = table.FindBadgeOpt(reward.Index)) {
        SlotLook look = SlotLook::Plain("goodsbgSlot_1", "Icon/Item/" + row->Icon);
        // The count label doubles as a level label: badges show level 0 and gems level 1, while
        // goods and items show the reward's amount.
        look.count = SlotLook::LevelText(0);
        return look;
      }
      break;
    default:
      break;
  }
  return {};
}

// Accepts null, so optional widgets can be passed without a test at each call.
static void Show(Component* widget, bool shown) {
  if (widget) widget->object().SwitchOn(shown);
}

// For goods, the reward's Index is the goods type itself and not the key of a table row. The plain
// icon and the unit are both optional, and both get the same sprite name.
static void ShowGoods(const RewardData& reward, AtlasSprite* icon, UIGoodsUnit* unit) {
  const auto goods = static_cast<eGOODSTYPE>(reward.Index);
  const std::string name = GameSupport::GetGoodsIconName(goods, false);
  Show(icon, true);
  if (icon) icon->sprite = name;
  Show(unit, true);
  if (!unit) return;
  unit->InitGoodsUnit(goods, reward.Value, false, false);
  // Set after InitGoodsUnit so that this name is the one that stays, whatever the call did to the
  // sprite.
  unit->kIconSpr->sprite = name;
  // The amount is already in the slot's own count label, so the unit's text would show it twice.
  Show(unit->kTextLabel.get(), false);
}

// Widgets passed by reference must exist; those passed by pointer may be null.
void GameSupport::UpdateSlotByRewardData(const RewardData& reward, AtlasSprite& kFrmGradeSpr, AtlasSprite& kGradeSpr,
                                         AtlasSprite& kBGSpr, TextLabel& kCountLabel, TextureView& kIconTex,
                                         AtlasSprite* kIconSpr, UIGoodsUnit* kGoodsUnit, AtlasSprite* kInactiveSpr) {
  // Slots can be filled again with another reward, so visibility is reset before the look is
  // known. The casts give the list one element type, which the differing widget pointers wouldn't
  // have by themselves.
  for (Component* widget : {static_cast<Component*>(&kFrmGradeSpr), static_cast<Component*>(&kBGSpr),
                            static_cast<Component*>(&kCountLabel), static_cast<Component*>(&kIconTex)})
    Show(widget, true);
  for (Component* widget : {static_cast<Component*>(&kGradeSpr), static_cast<Component*>(kIconSpr),
                            static_cast<Component*>(kGoodsUnit), static_cast<Component*>(kInactiveSpr)})
    Show(widget, false);

  const std::optional<SlotLook> look = LookOf(reward);
  if (!look) return;
  kFrmGradeSpr.sprite = look->frame;
  kBGSpr.sprite = look->background;
  FLocalizeString::SetLabel(&kCountLabel, look->count);
  // The grade sprite is assigned only when there is a grade; otherwise the widget is just hidden.
  Show(&kGradeSpr, !look->grade.empty());
  if (!look->grade.empty()) kGradeSpr.sprite = look->grade;
  Show(kInactiveSpr, look->inactive);
  Show(&kIconTex, !look->icon.empty());
  if (look->icon.empty())
    ShowGoods(reward, kIconSpr, kGoodsUnit);
  else
    kIconTex.texture = Icon(look->icon);
}

// ---- Names

template <class Row>
static std::string NameOfRow(const Row* row) {
  // A missing row becomes an empty name, so callers can pass the result of a lookup directly.
  return row ? Text(row->Name) : "";
}

// The two parts are joined through a text entry instead of a separator fixed in code.
static std::string Joined(const std::string& first, const std::string& second) {
  return Text(+eTEXTID::SPACE_TYPE_TEXT, {first, second});
}

std::string GameSupport::GetProductName(const RewardData& reward) {
  const GameTable& table = Tables::Game();
  const int id = reward.Index;
  switch (reward.GetRewardType()) {
    case eREWARDTYPE::GOODS: {
      // Names of goods are found by offset, so their text entries must follow one another in the
      // order of eGOODSTYPE, beginning at GOODSTYPE_TEXT_START.
      const std::string name = Text(+eTEXTID::GOODSTYPE_TEXT_START + id);
      const std::string amount = Text(+eTEXTID::GOODSTEXT, {reward.Value});
      // Goods read as amount, then name. CASH is the exception: its name comes first and the
      // amount follows inside the stack count text.
      if (id != +eGOODSTYPE::CASH) return Joined(amount, name);
      return Joined(name, Text(+eTEXTID::STACK_COUNT_TXT, {amount}));
    }
    case eREWARDTYPE::CHAR:
      return NameOfRow(table.FindCharacter(id));
    case eREWARDTYPE::WEAPON:
      return NameOfRow(table.FindWeapon(id));
    case eREWARDTYPE::GEM:
      return NameOfRow(table.FindGem(id));
    case eREWARDTYPE::CARD:
      return NameOfRow(table.FindCard(id));
    case eREWARDTYPE::COSTUME:
      return NameOfRow(table.FindCostume(id));
    case eREWARDTYPE::USERMARK:
      return NameOfRow(table.FindUserMark(id));
    case eREWARDTYPE::ITEM: {
      const GameTable::Item::Param* item = table.FindItem(id);
      if (!item) return "";
      // Built from the inside out: the number is formatted, wrapped in the stack count text, then
      // placed after the item's name.
      return Joined(Text(item->Name), Text(+eTEXTID::STACK_COUNT_TXT, {Text(+eTEXTID::GOODSTEXT, {reward.Value})}));
    }
    case eREWARDTYPE::PACKAGE:
      // Packages share one text, whatever the reward's Index.
      return Text(kPackage);
    case eREWARDTYPE::BADGE:
      // Id 0 means no badge option, so no row is looked up for it.
      return id == 0 ? "" : NameOfRow(table.FindBadgeOpt(id));
    default:
      return "";
  }
}

std::string GameSupport::GetGoodsIconName(eGOODSTYPE type, bool bIsGoodsUnit) {
  // Indexed by the value of eGOODSTYPE, so the order must match the enum. The range test below
  // uses COUNT and not the array's length: adding a goods type means adding a name here, or the
  // read runs past the end. Value 1 with bIsGoodsUnit gives "Goods_Cash_s".
  static constexpr const char* kNames[] = {
      "Goods_Gold",      "Goods_Cash", "Goods_Supporterpoint", "Goods_Roompoint", "Goods_Ticket", "Goods_TimeAttack",
      "Goods_ArenaGold", "Goods_FP",   "Goods_DesireGacha",    "Goods_Wpoint"};
  if (+type < 0 || +type >= +eGOODSTYPE::COUNT) return "";
  return std::string(kNames[+type]) + (bIsGoodsUnit ? "_s" : "");
}

// ---- Icons

Texture* GameSupport::GetUserMarkIconTexture() {
  // Without an id, the mark the player has chosen is used.
  return GetUserMarkIconTexture(GameInfo::Instance().UserData().UserMarkID);
}
Texture* GameSupport::GetUserMarkIconTexture(int tableid) {
  const GameTable::UserMark::Param* row = Tables::Game().FindUserMark(tableid);
  return row ? Icon("Icon/User/" + row->Icon + ".png") : nullptr;
}
Texture* GameSupport::GetBadgeIcon(const GameTable::BadgeOpt::Param* tabledata) {
  return tabledata ? Icon("Icon/Item/" + tabledata->Icon) : nullptr;
}

// ---- Rows of materials and chances

void GameSupport::SetMatList(const GameTable::ItemReqList::Param& reqdata, std::vector<int>& ids,
                             std::vector<int>& counts) {
  const std::pair<int, int> pairs[] = {{reqdata.ItemID1, reqdata.Count1},
                                       {reqdata.ItemID2, reqdata.Count2},
                                       {reqdata.ItemID3, reqdata.Count3},
                                       {reqdata.ItemID4, reqdata.Count4}};
  for (auto [id, count] : pairs) {
    // An id of -1 is an unused place. It is skipped, not taken as the end, so gaps are allowed:
    // ids 5, -1, 7, -1 with counts 2, 0, 3, 0 append 5, 7 and 2, 3. Both lists grow together and
    // keep what they held before.
    if (id == -1) continue;
    ids.push_back(id);
    counts.push_back(count);
  }
}

// The result is a percentage of the group's total weight. Matching rows add up: weights 30, 50 and
// 20, with the first and last matching, give 30/100 + 20/100, so 50.
float GameSupport::GetDropPersent(int groupid, int producttype, int productindex) {
  const auto group = RowsOfGroup(groupid);
  int all = 0;
  for (const GameTable::Random::Param* row : group) all += row->Prob;
  // Covers a group with no rows or with only zero weights, which would otherwise divide by zero.
  if (all == 0) return 0;
  float share = 0;
  for (const GameTable::Random::Param* row : group)
    if (row->ProductType == producttype && row->ProductIndex == productindex)
      share += static_cast<float>(row->Prob) / static_cast<float>(all);
  return 100 * share;
}

std::string GameSupport::GetLevelText(int textid, int nowlevel, int maxlevel, bool nextnowlevel, bool nextmaxlevel) {
  const eTEXTID now = nextnowlevel ? eTEXTID::GREEN_TEXT_COLOR : eTEXTID::LEVEL_NOW_TEXT_COLOR;
  // The level goes into the caller's text first, and the result goes into the colour text, so the
  // colour covers the whole phrase.
  const std::string text = Text(+now, {Text(textid, {nowlevel})});
  // A maxlevel of -1 leaves out the "slash maximum" part.
  if (maxlevel == -1) return text;
  const eTEXTID max = nextmaxlevel ? eTEXTID::GREEN_TEXT_COLOR : eTEXTID::LEVEL_MAX_TEXT_COLOR;
  return text + Text(+max, {Text(+eTEXTID::SLASH_TXT_MAX_CNT, {maxlevel})});
}

// ---- Music and movement

void GameSupport::PlayLobbyBGM(int slot) {
  constexpr int kLobbyMusic = 1000;
  SoundManager& sounds = SoundManager::Instance();
  int music = -1;
  if (slot == -1 || (slot >= 10 && slot <= 12)) {
    music = kLobbyMusic;
  } else if (slot >= 0 && slot <= 2) {
    // The slot only selects this branch. The music comes from the room theme saved in the user
    // data, so slots 0 to 2 sound alike.
    const int theme = GameInfo::Instance().UserData().RoomThemeSlot;
    if (const GameTable::RoomTheme::Param* row = Tables::Game().FindRoomTheme(theme)) music = row->Bgm;
  } else {
    sounds.StopBgm();
  }
  // Asking for the music that is already set does nothing, so it isn't started over.
  if (sounds.BGMID() != music) sounds.PlayBgm(music, 1.0f);
}

// Puts the tweens below the object at their start without running them; TweenerPlay runs them.
void GameSupport::TweenerReset(SceneObject& object) {
  object.SwitchOn(true);
  for (ValueTween* tween : object.BelowAll<ValueTween>()) tween->ToStart();
}

// Returns the longest duration, so a caller can tell how long to wait for the tweens it has just
// started.
float GameSupport::TweenerPlay(SceneObject& object) {
  object.SwitchOn(true);
  for (ValueTween* tween : object.BelowAll<ValueTween>()) tween->Restart();
  return GetMaxTweenerDuration(object);
}

float GameSupport::GetMaxTweenerDuration(SceneObject& object) {
  float longest = 0;
  // The maximum is taken and not the sum, because the tweens run side by side. Without tweens the
  // result is 0.
  for (const ValueTween* tween : object.BelowAll<ValueTween>()) longest = std::max(longest, tween->duration);
  return longest;
}
