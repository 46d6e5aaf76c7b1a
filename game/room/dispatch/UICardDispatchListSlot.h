/*
 * Declares a row of the mission list and the places for cards inside it. The row owns the data
 * flow: it gives its units their Index and a way back to itself, then passes them the Dispatch and
 * the cards. A tap on a unit opens the selection popup, which changes the placement and calls
 * SelfUpdate() on the row through ParentSlot. What is on screen is therefore rebuilt from the
 * Dispatch and not patched piece by piece.
 */
#pragma once
#include <cstdint>
#include <memory>

#include "game/data/GameTable.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/UIGaugeUnit.h"
#include "game/ui/framework/UIGoodsUnit.h"

class UICardDispatchListSlot;
class UIItemListSlot;
struct CardData;
struct Dispatch;
struct PktMsgType;
enum class eVOICESUPPORTER : std::int32_t;

// A place for one card on a mission.
class UICardDispatchUnit : public FUnit {
  CLASS(UICardDispatchUnit, FUnit)
 public:
  Ref<UICardDispatchListSlot> ParentSlot;  // its row
  // Position in the row's listCardDispatchUnit, counted from 0. It is matched with
  // CardData::PosSlot and selects the socket type of the mission.
  int Index = 0;
  Part<AtlasSprite> sprCardType;
  Part<TextureView> texSupport;
  Part<AtlasSprite> sprSupportBG, sprEmptyIcon, sprEmptyBG;
  Part<SceneObject> goChange;
  // Set by SetData(): true while the slot waits for cards, false once the mission is under way or
  // done.
  bool IsChange = true;  // the player may change it

  void Init();
  // Stores the values without drawing them; Refresh() has to follow for the unit to appear.
  void SetData(const std::shared_ptr<CardData>& card, const std::shared_ptr<Dispatch>& dispatch, bool isChange);
  void Refresh();
  void OnClick_ChangeSupporter();

  bool IsActive() const { return object().Live(); }
  // Tells what SetData() was given last, so a card placed since then shows up only after the row
  // is refilled.
  bool IsEmpty() const { return !_SupportData; }
  const std::shared_ptr<CardData>& SupportCardData() const { return _SupportData; }
  const std::shared_ptr<Dispatch>& DispatchData() const { return _DispatchData; }
  int CardType() const { return _cardType; }  // that it asks for

 private:
  std::shared_ptr<CardData> _SupportData;
  std::shared_ptr<Dispatch> _DispatchData;
  // Below 1 when the mission has no such place; the row then leaves the unit hidden and does not
  // count it.
  int _cardType = 0;
};
DESCRIBE(UICardDispatchUnit, sprCardType, texSupport, sprSupportBG, sprEmptyIcon, sprEmptyBG, goChange)
OPERATIONS(UICardDispatchUnit, OnClick_ChangeSupporter)

// One slot for missions: locked, open, waiting for cards, under way or done.
class UICardDispatchListSlot : public FSlot {
  CLASS(UICardDispatchListSlot, FSlot)
 public:
  // NONE stands after a reset until GetState() has been asked; that method returns one of the four
  // from CLOSE to COMPLETE.
  NESTED_ENUM(eState, std::int32_t, NONE, CLOSE, OPEN, DISPATCHING, COMPLETE, MAX)

  Part<UIItemListSlot> itemSlot;  // the reward
  Part<TextLabel> lblMissionName;
  Part<AtlasSprite> sprDifficulty;
  Part<TextLabel> lblTime;
  Part<UIGaugeUnit> gaugeTime;
  Part<SceneObject> goRedTitleBG, goYellowTitleBG;  // one waits or is under way, one is done
  Part<SceneObject> goDispatchCondition;
  Part<TextLabel> lblDispatchCondition;
  // The order matters: the unit at position 2 shows the card whose PosSlot is 2.
  std::vector<Part<UICardDispatchUnit>> listCardDispatchUnit;
  Part<SceneObject> goProgress, goCompleteEffect;
  // The first three belong to OPEN, btnCancel to DISPATCHING and btnComplete to COMPLETE.
  Part<PushButton> btnMissionChange, btnAuto, btnConfirm, btnCancel, btnComplete;

  Part<SceneObject> goLock;
  Part<TextLabel> lblLockLv;
  Part<UIGoodsUnit> GoodsUnit;
  Part<PushButton> btnOpen;
  Part<SceneObject> goOpenEffect;
  Part<AlphaTween> twAlphaOpen;

  void UpdateSlot(int index, const GameTable::CardDispatchSlot::Param* slot);
  void SelfUpdate() { UpdateSlot(_index, _tableSlotParam); }  // as it was filled last
  eState GetState() const;
  bool IsAutoEnable() const;  // a place is free
  // False without a mission, otherwise true while fewer UR cards are placed than NeedURCnt asks
  // for.
  bool IsNeedSupport_UR() const;

  void OnClick_Open();
  void OnClick_Change();
  void OnClick_Auto();
  void OnClick_Confirm();
  void OnClick_Cancel();
  void OnClick_Complete();

  void OnFrame() override;

 private:
  void Reset();
  void ShowLocked();
  void ShowMission(bool isChange);
  void ShowTimeLeft();

  int CountOfUR() const;
  void OnNetAckDispatchOpen(int result, const PktMsgType* reply);
  void OnNetAckDispatchOper(int result, const PktMsgType* reply);
  void OnNetAckDispatchOperConfirm(const GameTable::CardDispatchMission::Param& mission, const PktMsgType* reply);
  Routine CoOpenDirection();
  Routine PlayVoice(std::vector<std::uint64_t> cards, eVOICESUPPORTER kind, float delay);

  int _index = 0;
  const GameTable::CardDispatchSlot::Param* _tableSlotParam = nullptr;
  std::shared_ptr<Dispatch> _dispatchData;  // none for a locked slot
  // Taken from _dispatchData, so it is null whenever that is null.
  const GameTable::CardDispatchMission::Param* _tableMissionParam = nullptr;
  eState _state = eState::NONE;
  // Counted anew by ShowMission() with each fill.
  int _openUnitCount = 0;  // places that the mission has
};
DESCRIBE(UICardDispatchListSlot, itemSlot, lblMissionName, sprDifficulty, lblTime, gaugeTime, goRedTitleBG,
         goYellowTitleBG, goDispatchCondition, lblDispatchCondition, listCardDispatchUnit, goProgress, goCompleteEffect,
         btnMissionChange, btnAuto, btnConfirm, btnCancel, btnComplete, goLock, lblLockLv, GoodsUnit, btnOpen,
         goOpenEffect, twAlphaOpen)
OPERATIONS(UICardDispatchListSlot, OnClick_Open, OnClick_Change, OnClick_Auto, OnClick_Confirm, OnClick_Cancel,
           OnClick_Complete)
