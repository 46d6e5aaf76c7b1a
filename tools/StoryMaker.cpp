/*
 * Reads each story as JSON, turns it into numbered rows, spoken lines and glossary terms, and
 * writes those of the whole folder as one JSON asset with three sheets. MakeStories gives a new
 * StoryMaker to each English file, and all of them append to one ScenarioTable. Within a story,
 * Tell must come first: it fills the texts of all languages with English, and Translate then
 * overwrites them by position. The first error is kept in error_, which the later steps look at
 * before they go on, and it ends the whole conversion.
 */
#include <algorithm>
#include <filesystem>
#include <map>

#include "engine/assets/PackSources.h"
#include "engine/assets/Packer.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "game/battle/unit/Animations.h"
#include "game/story/scenario/ScenarioTable.h"

enum class eAnimation : std::int32_t;
enum class eFaceAnimation : std::int32_t;

// The stories of a folder, one in each ".story", become the table that the game reads. "1001.story" is story 1001:
//   {"cast": {"Veyra": "Character/Veyra", "Nadrel": "Character/Nadrel"}, "rows": [
//     "place town", "music snd_bgm_harbour_01 0.6", "Veyra enters LEFT -1", "Nadrel enters RIGHT 1",
//     ["Veyra", "The bell has stopped.", "Surprised01"], ["Nadrel", "Then someone is up there."],
//     {"choose": [[["Veyra", "I'll go."], "shake ALL 0.4"], [["Veyra", "We wait."], ["Nadrel", "She's late again."]]]},
//     ["", "The stairs creak."]]}
// A line is who speaks, what, and perhaps her pose, her face ("FaceSmile,MouthIdle") and a glossary term. It waits for
// the player; all else goes on at once, unless it ends with "wait": then in its time. The first line of a branch is
// also the text of its choice. Any command of the table may stand in place of the short ones: "CHAR_ROT Veyra 30 0.5",
// with
// "-" for what stays empty.
//
// Who is only heard is "" in the cast.
//
// With "kind": "favour" it is a scene told with pictures: the cast names files, "Favor/rina", and a pose another one,
// "Favor/rina_laugh". With "kind": "talk" it is told over the game: the cast names portraits, and the heroine by her
// number: ["Full_char_veyra", 1].
//
// "1001.kor.story" beside it tells the same in another language: {"names": {"Veyra": "..."}, "lines": ["..."], "terms":
// {"Key": ["title", "text"]}}, lines in order. What is missing there stays English.

namespace fs = std::filesystem;

namespace {

using Row = ScenarioTable::Scenario::Param;
using Line = ScenarioTable::String::Param;
using Term = ScenarioTable::Trem::Param;
using enum eScenarioType;

// The number itself is written to a row's Next, so the order of these names is part of the table's
// format.
enum : std::int8_t { kAtOnce, kInTime, kWhenTold };  // how the story goes on behind a row

// Which columns the words behind a command fill: values by their number, P for Pos, T for Time.
const std::map<eScenarioType, const char*> kColumns = {{CHAR_LOAD, "124PT"},  {CHAR_SET, "12345PT"},
                                                       {CHAR_FADE, "14PT"},   {CHAR_STATE, "1235"},
                                                       {CHAR_ROT, "1PT"},     {CHAR_SCALE, "1P"},
                                                       {CHAR_WEAPON, "132"},  {CHAR_YAXIS, "P"},
                                                       {MOVE_TO, "1PT"},      {MOVE_NONE_Z, "1PT"},
                                                       {CHAR_SHAKE, "1T"},    {CHAR_SHAKE_ON, "1P"},
                                                       {CHAR_SHAKE_OFF, "1"}, {BG_COLOR, "34T"},
                                                       {BG_LOAD, "1245T"},    {BG_INGAME_CAMERA, "124T"},
                                                       {BG_FADE_IN, "1T"},    {BG_FADE_OUT, "T"},
                                                       {BLR_TEX_ON, "P"},     {BLR_TEX_OFF, ""},
                                                       {BLR_ON, "P"},         {BLR_OFF, ""},
                                                       {BGM_PLAY, "123PT"},   {BGM_STOP, "1P"},
                                                       {SE_PLAY, "1234P"},    {SE_STOP, "14P"},
                                                       {EFF_PLAY, "12345"},   {EFF_STOP, "1"},
                                                       {SHAKE_BG, "1T"},      {POST_COLOR, "1PT"},
                                                       {TALK_IN, "T"},        {TALK_OUT, "T"},
                                                       {TEXT_CENTER, "1"},    {NONE, "T"}};

// The other languages, and where the table has them.
struct Language {
  // What stands between the story's number and ".story" in the name of a translation. Translate
  // passes over a language without one, for its texts are those of the story itself.
  const char* ending;
  // These point to members, so that one loop over kLanguages can fill the columns of each language
  // in any Line or Term.
  std::string Line::*name;
  std::string Line::*text;
  std::string Term::*title;
  std::string Term::*description;
};
constexpr Language kLanguages[] = {{"", &Line::Name_ENG, &Line::Text_ENG, &Term::Title_ENG, &Term::Desc_ENG},
                                   {".kor", &Line::Name_KOR, &Line::Text_KOR, &Term::Title_KOR, &Term::Desc_KOR},
                                   {".jpn", &Line::Name_JPN, &Line::Text_JPN, &Term::Title_JPN, &Term::Desc_JPN},
                                   {".chs", &Line::Name_CHS, &Line::Text_CHS, &Term::Title_CHS, &Term::Desc_CHS},
                                   {".cht", &Line::Name_CHT, &Line::Text_CHT, &Term::Title_CHT, &Term::Desc_CHT},
                                   {".esp", &Line::Name_ESP, &Line::Text_ESP, &Term::Title_ESP, &Term::Desc_ESP}};

// Serves for one story only: the counts, the cast and the terms begin empty and are never reset,
// so a second Add on the same object would go on numbering where the first ended.
class StoryMaker {
 public:
  explicit StoryMaker(ScenarioTable& table) : table_(table) {}

  // On failure the rows made so far stay in the table, so the caller has to drop the table as a
  // whole.
  bool Add(const fs::path& file, std::string& error) {
    const std::string number = file.stem().string();
    if (!ToNumber(number, group_)) Fail(number, "a story is called by its number");
    JsonText text;
    if (error_.empty() && Read(file, text)) {
      Tell(text.root());
      // After a failure in Tell this does nothing, as Translate looks at error_ before it opens a
      // file.
      Translate(file);
    }
    if (error_.empty()) return true;
    error = file_ + ": " + error_;
    return false;
  }

 private:
  // Named by the line on which that text stands first.
  void Fail(std::string_view at, const std::string& reason) {
    // The first reason wins. So a caller may go on for a while after a failure without hiding what
    // caused it.
    if (!error_.empty()) return;
    const std::size_t place = std::min(content_.find(at), content_.size());
    const auto line = std::count(content_.begin(), content_.begin() + static_cast<std::ptrdiff_t>(place), '\n') + 1;
    error_ = "line " + std::to_string(line) + ", \"" + std::string(at) + "\": " + reason;
  }

  // Sets file_ and content_ as well, since Fail and Add name the file that was read last, be it
  // the story or a translation.
  bool Read(const fs::path& file, JsonText& text) {
    file_ = file.string();
    content_.clear();
    if (!ReadSource(file_, content_)) error_ = "it can't be read";
    return error_.empty() && text.Parse(content_, error_);
  }

  // The reference holds only until the next Put, because a growing vector moves its rows. Fill in
  // one row before putting another.
  Row& Put(eScenarioType type, int next = kAtOnce) {
    Row& row = table_.Scenarios.emplace_back();
    row.Group = group_;
    // Rows count from 1 within their story, so rows_ is the number of the last row and rows_ + 1
    // that of the next. Choose builds its jumps on this.
    row.Num = ++rows_;
    row.Type = NameOf(type);
    row.Next = next;
    return row;
  }

  // The order matters: the cast and the terms must be known before TellRows, which looks them up.
  // An unknown member is an error, so that a misspelt one doesn't vanish silently.
  void Tell(Json story) {
    for (std::size_t i = 0; i < story.size(); ++i)
      if (const std::string_view name = story.NameAt(i);
          name != "cast" && name != "rows" && name != "terms" && name != "kind")
        Fail(name, "a story has no such member");
    const std::string_view kind = story["kind"].AsText("story");
    if (kind != "story" && kind != "talk" && kind != "favour") Fail(kind, "a story is a story, a talk or a favour");
    kind_ = kind == "talk" ? kTalk : kind == "favour" ? kFavour : kStory;
    Put(SHOW).Pos = static_cast<float>(kind_);
    const Json cast = story["cast"], terms = story["terms"];
    for (std::size_t i = 0; i < cast.size(); ++i) {
      const std::string name(cast.NameAt(i));
      const bool numbered = cast[i].kind() == Json::Kind::List;
      Actor& actor = cast_[name];
      actor.file = numbered ? cast[i][0].AsText() : cast[i].AsText();
      actor.number = numbered ? static_cast<float>(cast[i][1].AsReal()) : 0;
      // A talk loads nobody, since Speak puts the portrait into each spoken row. A voice without a
      // file has nothing to load.
      if (kind_ == kTalk || actor.file.empty()) continue;
      Row& row = Put(CHAR_LOAD);
      row.Value1 = name;
      row.Value2 = actor.file;
      if (kind_ == kFavour) {
        row.Pos = actor.slot;
        continue;
      }
      row.Value3 = "Unit/Character/Face";
      row.Value5 = "-190";  // from the knees up
    }
    for (std::size_t i = 0; i < terms.size(); ++i) {
      Term& term = table_.Trems.emplace_back();
      // Leaves room for 100 terms in a story: 1001 has 100101 to 100200, and 1002 begins with
      // 100201.
      term.Group = group_ * 100 + static_cast<int>(i) + 1;
      terms_[std::string(terms.NameAt(i))] = term.Group;
      for (const Language& language : kLanguages) {
        term.*language.title = terms[i][0].AsText();
        term.*language.description = terms[i][1].AsText();
      }
    }
    if (story["rows"].size() == 0) Fail("rows", "a story needs some");
    TellRows(story["rows"]);
    // Also the row at which a choice goes on when it is the last thing in a story.
    Put(CLOSE);
  }

  void TellRows(Json rows) {
    for (std::size_t i = 0; i < rows.size() && error_.empty(); ++i) {
      if (rows[i].kind() == Json::Kind::List)
        Speak(rows[i], false);
      else if (rows[i]["choose"])
        Choose(rows[i]["choose"]);
      else
        Command(rows[i].AsText());
    }
  }

  // False after any earlier failure too, not only for an unknown name.
  bool InCast(const std::string& name, std::string_view at) {
    if (!cast_.contains(name)) Fail(at, "there is no \"" + name + "\" in the cast");
    return error_.empty();
  }

  // Who speaks is lit, all others listen.
  void Light(const std::string& speaker) {
    if (kind_ == kTalk) return;
    Row& row = Put(CHAR_STATE);
    // For a voice without a file Value1 stays empty, so nobody is lit and "ALL" are set to listen.
    row.Value1 = cast_[speaker].file.empty() ? "" : speaker;
    row.Value2 = "ALL";
    if (kind_ == kFavour) row.Time = 0.3f;
  }

  // In a favour scene each pose is a picture of its own.
  void ChangePicture(const std::string& speaker, const std::string& pose) {
    // The pose shown is remembered, so a picture is loaded only when it changes. At first it is
    // empty, which fits the plain picture that Tell has loaded. With "laugh", "Favor/rina" becomes
    // "Favor/rina_laugh", and a later line without a pose brings the plain one back.
    if (speaker.empty() || cast_[speaker].pose == pose) return;
    Actor& actor = cast_[speaker];
    actor.pose = pose;
    Row& row = Put(CHAR_LOAD);
    row.Value1 = speaker;
    row.Value2 = actor.file + (pose.empty() ? "" : "_" + pose);
    row.Value4 = "cross";
    // Loads the new picture where the last "enters" or "moves" has put the old one.
    row.Pos = actor.slot;
  }

  // Puts up to three rows: the light, the pose or picture, and the text. With opensBranch it puts
  // the text alone, because the row at which a branch starts must be the one whose text the choice
  // shows. Choose has set the light before.
  void Speak(Json line, bool opensBranch) {
    const std::string speaker(line[0].AsText()), text(line[1].AsText()), pose(line[2].AsText()), face(line[3].AsText()),
        term(line[4].AsText());
    if (!speaker.empty() && !InCast(speaker, text)) return;
    if (text.empty()) return Fail(speaker, "the line has no text");
    if (!opensBranch && !speaker.empty()) Light(speaker);
    if (opensBranch && (!pose.empty() || !face.empty())) return Fail(text, "the first line of a choice has no pose");
    if (kind_ == kFavour) {
      if (!opensBranch) ChangePicture(speaker, pose);  // a choice begins with its line
    } else if (!pose.empty() || !face.empty()) {
      // Names are checked one by one, so "FaceSmile,MouthIdle" passes only if both are known.
      // Empty parts are passed over, and a pose may also be "NONE".
      for (const std::string& name : Split(pose, ','))
        if (eAnimation known{}; !name.empty() && name != "NONE" && !FromName(name, known))
          Fail(text, "there is no pose " + name);
      for (const std::string& name : Split(face, ','))
        if (eFaceAnimation known{}; !name.empty() && !FromName(name, known)) Fail(text, "there is no face " + name);
      Row& row = Put(CHAR_SET);
      row.Value1 = speaker;
      row.Value2 = pose;
      row.Value3 = face;
    }

    Line& string = table_.Strings.emplace_back();
    // Leaves room for 1000 lines in a story: the twelfth line of 1001 is 1001012, and 1002 begins
    // with 1002001.
    string.ID = group_ * 1000 + ++lines_;
    for (const Language& language : kLanguages) {
      string.*language.name = speaker;
      string.*language.text = text;
    }
    Row& row = Put(CHAR_TALK, kWhenTold);
    row.Value1 = std::to_string(string.ID);
    if (!term.empty()) {
      if (!terms_.contains(term)) Fail(text, "the glossary has no \"" + term + "\"");
      row.TremIndex = std::to_string(terms_[term]);
    }
    // What follows names a character or a portrait to go with the text. A narrator, a picture
    // scene and a voice only heard in a story have none, so their columns stay empty.
    if (speaker.empty() || kind_ == kFavour || (kind_ == kStory && cast_[speaker].file.empty())) return;
    if (kind_ == kTalk) {
      row.Value3 = cast_[speaker].file;
      row.Pos = cast_[speaker].number;
      return;
    }
    row.Value3 = speaker;
    row.Value4 = "TEXT_ONLY";
    row.Value5 = "0.07,1";  // how long the mouth stays open, and how far
  }

  // Puts the choice, then its branches one after another, and notes where each starts and ends. If
  // SEL_TALK is row 10, the choice in the example at the top gives rows 11 and 12 for the first
  // branch and 13 to 15 for the second, as Nadrel's line has a row for the light too. Value1 is
  // then "11,13", Value2 "12,15" and Value3 "16".
  void Choose(Json branches) {
    const std::string speaker(branches[0][0][0].AsText());
    if (branches.size() < 2) return Fail("choose", "it needs two branches at least");
    if (!speaker.empty()) Light(speaker);
    // An index and no reference, since the rows of the branches may move the vector's memory
    // before the choice is filled in.
    const std::size_t at = table_.Scenarios.size();
    Put(SEL_TALK);
    std::string starts, ends;
    for (std::size_t i = 0; i < branches.size() && error_.empty(); ++i) {
      const Json first = branches[i][0];
      if (first.kind() != Json::Kind::List || first[0].AsText() != speaker)
        return Fail(first[1].AsText("choose"), "all choices begin with a line of the same speaker");
      // Taken before Speak, while rows_ + 1 is still the number of the branch's first row.
      starts += (i ? "," : "") + std::to_string(rows_ + 1);
      Speak(first, true);
      for (std::size_t k = 1; k < branches[i].size() && error_.empty(); ++k) {
        if (branches[i][k].kind() == Json::Kind::List)
          Speak(branches[i][k], false);
        else if (branches[i][k]["choose"])
          Fail("choose", "a choice can't lie in another one");
        else
          Command(branches[i][k].AsText());
      }
      ends += (i ? "," : "") + std::to_string(rows_);
    }
    Row& choice = table_.Scenarios[at];
    choice.Value1 = starts;
    choice.Value2 = ends;
    // The row behind the last branch, where all branches meet again.
    choice.Value3 = std::to_string(rows_ + 1);
  }

  // ---- Commands

  void Command(std::string_view text) {
    std::vector<std::string> words = Split(text, ' ');
    // Two spaces in a row leave an empty word, which would push the later ones into wrong columns.
    // A column is left empty with "-" instead.
    std::erase(words, "");
    // Taken off before the words are matched with columns, or it would count as one of them.
    const bool waits = !words.empty() && words.back() == "wait";
    if (waits) words.pop_back();
    if (words.empty()) return Fail(text, "that is no row of a story");
    if (const std::string& who = words[0];
        words.size() > 1 && (words[1] == "enters" || words[1] == "moves") && !InCast(who, text))
      return;
    // Gives a copy, so the lists below can still read the old words while they build the new ones.
    auto word = [&](std::size_t index, const char* usual) { return index < words.size() ? words[index] : usual; };

    // The short ones, in the table's words
    const std::string first = words[0], verb = word(1, "");
    if (first == "place") {
      // With the columns "1245T", "place town" sets Value1 to CHANGE, Value2 to "Story/BG/town",
      // Value4 to CROSS and Time to 0.8, while "-" leaves Value5 empty.
      words = {"BG_LOAD", "CHANGE", "Story/BG/" + verb, "CROSS", "-", word(2, "0.8")};
    } else if (first == "music") {
      // Turned into a number here already, because the row needs half of it too: 0.6 goes out
      // together with 0.3.
      float level = 0.6f;
      if (words.size() > 2 && !ToNumber(words[2], level)) return Fail(text, "\"" + words[2] + "\" is no number");
      words = {"BGM_PLAY",    "FADE_IN", "Sound/BGM/" + SoundFile(verb), ToText(level) + "," + ToText(level / 2),
               ToText(level), "1"};
    } else if (first == "silence") {
      words = {"BGM_STOP", "FADE_OUT", "0"};
    } else if (first == "sound") {
      words = {"SE_PLAY", verb, "Sound/" + SoundFile(verb)};
    } else if (first == "shake") {
      words = {"SHAKE_BG", word(1, "ALL"), word(2, "0.4")};
    } else if (first == "pause") {
      words = {"NONE", word(1, "0.5")};
    } else if (verb == "enters") {
      // "Veyra enters LEFT -1" puts LEFT into Value5, -1 into Pos and the usual 0.6 into Time.
      words = {"CHAR_SET", first, "-", "-", "-", word(2, "LEFT"), word(3, "0"), word(4, "0.6")};
      // The result needn't be looked at: Fill reads the same word for Pos and reports it if it is
      // no number.
      ToNumber(words[6], cast_[first].slot);
    } else if (verb == "leaves") {
      words = {"MOVE_TO", first, word(2, "LEFT") == "LEFT" ? "-5" : "5", word(3, "0.6")};
    } else if (verb == "moves") {
      words = {"MOVE_TO", first, word(2, "0"), word(3, "0.5")};
      ToNumber(words[2], cast_[first].slot);
    } else if (verb == "turns") {
      words = {"CHAR_ROT", first, word(2, "0"), word(3, "0.4")};
    }
    // A pause waits even without "wait", for its time is all it has.
    Fill(text, words, waits || first == "pause");
  }

  static std::string SoundFile(const std::string& name) {
    return name.find('.') == std::string::npos ? name + ".wav" : name;
  }

  // Gives each word behind the command to the column at the same place in kColumns. "CHAR_ROT
  // Veyra 30 0.5" with "1PT" sets Value1 to Veyra, Pos to 30 and Time to 0.5.
  void Fill(std::string_view text, const std::vector<std::string>& words, bool waits) {
    eScenarioType type{};
    // Fails for a known type without columns as well. So SHOW, CLOSE, CHAR_TALK and SEL_TALK can't
    // be written by hand and come only from Tell, Speak and Choose.
    const auto columns = FromName(words[0], type) ? kColumns.find(type) : kColumns.end();
    if (columns == kColumns.end()) return Fail(text, "there is no command " + words[0]);
    const std::string_view wanted = columns->second;
    // Too many words are an error, but fewer are fine: the columns left over keep what a new row
    // has.
    if (words.size() - 1 > wanted.size()) return Fail(text, "\"" + words.back() + "\" has no meaning there");
    Row& row = Put(type, waits ? kInTime : kAtOnce);
    std::string* const values[] = {&row.Value1, &row.Value2, &row.Value3, &row.Value4, &row.Value5};
    for (std::size_t i = 0; i + 1 < words.size(); ++i) {
      const std::string& word = words[i + 1];
      if (word == "-") continue;
      // The digit picks the column, not the order of the words: with "132" the second word goes to
      // Value3.
      if (wanted[i] != 'P' && wanted[i] != 'T')
        *values[wanted[i] - '1'] = word;
      else if (!ToNumber(word, wanted[i] == 'P' ? row.Pos : row.Time))
        return Fail(text, "\"" + word + "\" is no number");
    }
    const bool ofCharacter = row.Type.starts_with("CHAR_") || row.Type.starts_with("MOVE_");
    // CHAR_YAXIS has no column for a name, and CHAR_STATE may leave it empty, as Light does for a
    // voice.
    if (ofCharacter && type != CHAR_STATE && type != CHAR_YAXIS) InCast(row.Value1, text);
  }

  // ---- Other languages

  void Translate(const fs::path& file) {
    // The lines of this story are the last ones in the shared table. With 40 strings of which 12
    // are its own, they begin at index 28.
    const std::size_t firstLine = table_.Strings.size() - static_cast<std::size_t>(lines_);
    for (const Language& language : kLanguages) {
      const fs::path other = file.parent_path() / (file.stem().string() + language.ending + ".story");
      JsonText text;
      if (!*language.ending || !fs::exists(other) || !error_.empty() || !Read(other, text)) continue;
      const Json names = text.root()["names"], lines = text.root()["lines"], terms = text.root()["terms"];
      // Fewer are allowed, and the rest stays English. Lines are matched by position alone,
      // counting those of branches and of the narrator, so a line put into the story shifts all
      // translations behind it.
      if (lines.size() > static_cast<std::size_t>(lines_)) return Fail("lines", "there are more than in the story");
      for (std::size_t i = 0; i < static_cast<std::size_t>(lines_); ++i) {
        Line& line = table_.Strings[firstLine + i];
        line.*language.name = names[line.Name_ENG].AsText(line.Name_ENG);
        if (!lines[i].AsText().empty()) line.*language.text = lines[i].AsText();
      }
      for (std::size_t i = 0; i < terms.size(); ++i) {
        const auto known = terms_.find(std::string(terms.NameAt(i)));
        if (known == terms_.end()) return Fail(terms.NameAt(i), "the story has no such term");
        // The list holds the terms of the earlier stories too, and the group picks out this one.
        for (Term& term : table_.Trems) {
          if (term.Group != known->second) continue;
          term.*language.title = terms[i][0].AsText();
          term.*language.description = terms[i][1].AsText();
        }
      }
    }
  }

  struct Actor {
    // The pose is the picture shown now, and only ChangePicture uses it.
    std::string file, pose;
    float number = 0;  // of a talk's heroine
    float slot = -5;   // where she stands; first beside the screen
  };
  // The number is written to Pos of the opening SHOW row, so the order is part of the table's
  // format.
  enum Kind : std::uint8_t { kStory, kTalk, kFavour };

  ScenarioTable& table_;
  Kind kind_ = kStory;
  int group_ = 0, rows_ = 0, lines_ = 0;
  std::map<std::string, Actor> cast_;
  std::map<std::string, int> terms_;
  // An empty error_ means that nothing has failed yet, and the loops use it as their sign to go
  // on.
  std::string file_, content_, error_;
};

// Writes the column names once and then each row as a bare list. Both come from VisitFields, which
// keeps values and names in the same order.
template <class R>
void PutSheet(const char* name, const std::vector<R>& rows, JsonWriter& writer) {
  writer.Name(name);
  writer.BeginRecord();
  writer.Name("columns");
  writer.BeginList();
  VisitFields(Type<R>{}, [&](const char* column, auto) { writer.Value(column); });
  writer.End();
  writer.Name("rows");
  writer.BeginList();
  for (const R& row : rows) {
    writer.BeginList();
    VisitFields(Type<R>{}, [&](const char*, auto field) { writer.Value(row.*field); });
    writer.End();
  }
  writer.End();
  writer.End();
}

// The source is a folder here, not a single file, so its stories are listed first. Nothing goes
// into the package unless all of them succeed.
bool MakeStories(const PackSource& source, PackageWriter& package, std::string& error) {
  std::vector<fs::path> files;
  for (const std::string& name : ListSources(source.file)) {
    const fs::path file = fs::path(source.file) / name;
    // Leaves out translations, which Translate finds by itself: the stem of "1001.kor.story" is
    // "1001.kor" and still has an extension, that of "1001.story" has none.
    if (file.extension() == ".story" && !file.stem().has_extension()) files.push_back(file);
  }
  ScenarioTable table;
  for (const fs::path& file : files)
    if (!StoryMaker(table).Add(file, error)) return false;

  JsonWriter writer;
  writer.BeginRecord();
  PutSheet("Scenarios", table.Scenarios, writer);
  PutSheet("Trems", table.Trems, writer);
  PutSheet("Strings", table.Strings, writer);
  writer.End();
  return package.Add(source.PathAs(".asset"), writer.text());
}
REGISTER_CONVERTER(MakeStories, "system/Table/Scenario")

}  // namespace
