#pragma once
#include <string>
#include <string_view>

#include "engine/base/Describe.h"
#include "engine/base/Enum.h"
#include "game/data/TableSheet.h"

// What a row of a story does.
ENUM(eScenarioType, std::int32_t, SHOW, CLOSE, CHAR_LOAD, CHAR_FACE_LOAD, CHAR_DESTROY, CHAR_SET, CHAR_FADE, CHAR_STATE,
     CHAR_ROT, CHAR_SCALE, CHAR_WEAPON, CHAR_TALK, CHAR_TALK_S, CHAR_YAXIS, MOVE_TO, EYE_EFFECT, EFF_PLAY, EFF_STOP,
     BG_COLOR, BG_LOAD, BG_INGAME_CAMERA, BG_INGAME_CAMERA_CHANGE, BGM_PLAY, BGM_STOP, BLR_ON, BLR_OFF, BG_FADE_IN,
     BG_FADE_OUT, SE_PLAY, SE_STOP, CHAR_SHAKE, SHAKE_BG, TALK_IN, TALK_OUT, TEXT_CENTER, POST_COLOR, CHAR_SHAKE_ON,
     CHAR_SHAKE_OFF, SEL_TALK, BLR_TEX_ON, BLR_TEX_OFF, MOVE_NONE_Z, NONE)

// All stories, with their lines and their glossary in six languages.
class ScenarioTable {
  DECLARE_SHEET(Scenarios, Scenario)
  DECLARE_SHEET(Trems, Trem)
  DECLARE_SHEET(Strings, String)

 public:
  // None, with a reason, when anything in the text is wrong.
  static const ScenarioTable* Load(std::string_view text, const std::string& file, std::string& error);
};

// One command of a story.
struct ScenarioTable::Scenario::Param {
  int Group{};             // the story
  std::string BundlePath;  // where the command loads from: of a line the package of its voices
  int Num{};
  std::string Type;    // an eScenarioType
  float Pos{};         // of a story's first row the player: 0 story, 1 talk, 2 favour scene
  std::string Value1;  // of a line the id of its text
  std::string Value2, Value3, Value4, Value5;
  std::string Voice;
  float Time{};  // seconds
  int Next{};
  std::string TremIndex;    // glossary terms, with commas between them
  std::string TremLogOnly;  // those that only the log offers
};
DESCRIBE(ScenarioTable::Scenario::Param, Group, BundlePath, Num, Type, Pos, Value1, Value2, Value3, Value4, Value5,
         Voice, Time, Next, TremIndex, TremLogOnly)

// A term that the glossary explains.
struct ScenarioTable::Trem::Param {
  int Group{};  // its id
  std::string Title_KOR, Desc_KOR, Title_JPN, Desc_JPN, Title_ENG, Desc_ENG;
  std::string Title_CHS, Desc_CHS, Title_CHT, Desc_CHT, Title_ESP, Desc_ESP;
};
DESCRIBE(ScenarioTable::Trem::Param, Group, Title_KOR, Desc_KOR, Title_JPN, Desc_JPN, Title_ENG, Desc_ENG, Title_CHS,
         Desc_CHS, Title_CHT, Desc_CHT, Title_ESP, Desc_ESP)

// A line and who speaks it.
struct ScenarioTable::String::Param {
  int ID{};
  std::string Name_KOR, Text_KOR, Name_JPN, Text_JPN, Name_ENG, Text_ENG;
  std::string Name_CHS, Text_CHS, Name_CHT, Text_CHT, Name_ESP, Text_ESP;
};
DESCRIBE(ScenarioTable::String::Param, ID, Name_KOR, Text_KOR, Name_JPN, Text_JPN, Name_ENG, Text_ENG, Name_CHS,
         Text_CHS, Name_CHT, Text_CHT, Name_ESP, Text_ESP)
