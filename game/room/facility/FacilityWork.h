#pragma once
#include <memory>

#include "engine/object/Object.h"
#include "game/net/connection/ProtocolData.h"

class AtlasSprite;
class FIndex;
class PushButton;
class TextLabel;
class TextureView;
class UIGaugeUnit;
struct FacilityData;

// What the facility screens do alike with one facility: they show its work, and begin, hasten, stop or end it.
namespace FacilityWork {

// The widgets that show it, which each screen calls by names of its own.
struct Widgets {
  const Part<TextLabel>&timeTitle, &time;
  const Part<UIGaugeUnit>& gauge;
  const Part<TextureView>& supporter;
  const Part<AtlasSprite>& supporterFrame;
  const Part<PushButton>& confirm;  // begins the work, and fetches what it brought
  const Part<TextLabel>& confirmLabel;
  const Part<PushButton>&change, &speedUp, &stop;
};

void Show(const FacilityData& facility, const Widgets& widgets);
void ShowTime(const FacilityData& facility, const Widgets& widgets);  // each frame

void OpenUpgrade(const FacilityData& building);  // popups for one of its places may have left that one behind
void ChooseSupporter(const FacilityData& facility);
void SpeedUp(const FacilityData& facility, OnReceiveCallBack answer);
void FetchOrStop(const FacilityData& facility, OnReceiveCallBack fetched, OnReceiveCallBack stopped);
bool WasStopped(const PktMsgType* reply);  // a facility that looked finished may not have been
void SupporterSpeaks(const FacilityData& facility);

// A building's places: what each works on is chosen first.
void Begin(const FacilityData& place, std::int64_t target, int count, OnReceiveCallBack answer);
void ShowBegun(const std::shared_ptr<FacilityData>& place);
void ShowInRoom(const std::shared_ptr<FacilityData>& place);

// Before it is built: a button to build it, or the account's level that this needs.
void ShowLocked(const FacilityData& building, const Part<PushButton>& build, const Part<AtlasSprite>& lock,
                const Part<TextLabel>& needed);
void PutBehind(const TextLabel& text, const TextLabel& value);  // where the printed text ends
void MarkShown(const std::vector<Part<FIndex>>& buttons, const FacilityData& facility);
void MoveTo(int index, const FacilityData& shown);  // another facility, by its place in the account's list

}  // namespace FacilityWork
