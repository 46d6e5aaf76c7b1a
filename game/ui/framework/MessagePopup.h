#pragma once
#include <functional>
#include <string>

#include "game/data/GameTable.h"
#include "game/data/SharedEnums.h"
#include "game/ui/framework/FLocalizeString.h"

class UIMessagePopup;

// Asks the player, and tells results, in every scene. A request waits while another one is open. Texts are given by id
// or as they are. Without a message popup in the scene nothing happens.
class MessagePopup {
 public:
  using OnClick = std::function<void()>;
  static inline bool IsActive = false;  // while it is open

  static void OK(const UIText& title, const UIText& text, OnClick callbackok = {}, bool playAni = true,
                 bool ignoreBGBtn = false);
  static void OK(const UIText& title, const UIText& text, const UIText& btn, OnClick callbackok);
  static void MustOK(const UIText& title, const UIText& text, OnClick callbackok,
                     bool ignoreBGBtn = false);  // the back key answers it, too
  static void OKCANCEL(const UIText& title, const UIText& text, OnClick callbackyes, OnClick callbackno = {},
                       bool bAni = true, bool includeCloseBtn = false, bool ignoreBGBtn = false);
  static void YN(const UIText& title, const UIText& text, OnClick callbackyes, OnClick callbackno = {});
  static void CYN(const UIText& title, const UIText& text, const UIText& btnyes, const UIText& btnno,
                  OnClick callbackyes, OnClick callbackno = {});
  static void CYN(const UIText& title, const UIText& text, const UIText& btnyes, const UIText& btnno, eGOODSTYPE etype,
                  std::int64_t count, OnClick callbackyes, OnClick callbackno = {});  // with what it costs
  static void CYNItem(const UIText& title, const UIText& text, const UIText& btnyes, const UIText& btnno,
                      std::int64_t itemuid, std::int64_t count, OnClick callbackyes,
                      OnClick callbackno = {});  // itemuid: the table id of the items it costs
  static void CYNCheck(const UIText& title, const UIText& text, const UIText& btnyes, const UIText& btnno,
                       OnClick callbackyes, OnClick callbackno = {});  // with a check box
  static void TextLong(const UIText& title, const UIText& text, bool ignoreBGBtn = false, OnClick callbackClose = {});
  static void IAPMessage(const UIText& title, const UIText& text, const GameTable::Store::Param* storeItem,
                         OnClick callbackIAPSuccess, OnClick callbackIAPFailed = {});
  static void ScreenShotPopup(const UIText& title, const UIText& text, OnClick callbackyes = {});

  static UIMessagePopup* GetMessagePopup();  // that of the current scene, or none
  static void ShowMessagePopup(bool bAni = true);
  static void ClosePopup();  // at once, without an answer
};
