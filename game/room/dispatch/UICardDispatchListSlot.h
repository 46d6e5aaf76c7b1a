#pragma once
#include <memory>

#include "game/data/GameTable.h"
#include "game/ui/framework/Screen.h"

class UICardDispatchListSlot;
struct CardData;
struct Dispatch;

// A place for one card on a mission.
class UICardDispatchUnit : public FUnit {
  CLASS(UICardDispatchUnit, FUnit)
 public:
  Ref<UICardDispatchListSlot> ParentSlot;  // its row
  int Index = 0;
  bool IsChange = true;  // the player may change it

  void Init();
  void SetData(const std::shared_ptr<CardData>& card, const std::shared_ptr<Dispatch>& dispatch, bool isChange);
  void Refresh();
  void OnClick_ChangeSupporter();

  bool IsActive() const { return object().Live(); }
  bool IsEmpty() const { return !_SupportData; }
  const std::shared_ptr<CardData>& SupportCardData() const { return _SupportData; }
  const std::shared_ptr<Dispatch>& DispatchData() const { return _DispatchData; }
  int CardType() const { return _cardType; }  // that it asks for

 private:
  std::shared_ptr<CardData> _SupportData;
  std::shared_ptr<Dispatch> _DispatchData;
  int _cardType = 0;
};
OPERATIONS(UICardDispatchUnit, OnClick_ChangeSupporter)

// One slot for missions: locked, open, waiting for cards, under way or done.
class UICardDispatchListSlot : public FSlot {
  CLASS(UICardDispatchListSlot, FSlot)
 public:
  NESTED_ENUM(eState, std::int32_t, NONE, CLOSE, OPEN, DISPATCHING, COMPLETE, MAX)

  void UpdateSlot(int index, const GameTable::CardDispatchSlot::Param* slot);
  void SelfUpdate();  // as it was filled last
  eState GetState() const;
};
