/*
 * Translates a short notation for enemy behaviour into the nested JSON nodes of a tree and packs
 * it. The rows become a Selector of Sequences, and each text step is split into words whose first
 * one decides which node is written; the branches take the words they know from the front, and
 * what is left over is an error. A mistake doesn't stop the writing: the first one is remembered,
 * and at the end it keeps the whole tree from being packed.
 */
#include <algorithm>
#include <filesystem>
#include <map>
#include <optional>
#include <sstream>

#include "engine/assets/PackSources.h"
#include "engine/assets/Packer.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "game/battle/BattleEnums.h"
#include "game/battle/actions/ActionCommands.h"
#include "game/battle/enemy/ai/BTBase.h"
#include "game/battle/enemy/ai/BTCondition.h"
#include "game/battle/enemy/ai/BTInput.h"
#include "game/battle/unit/Animations.h"
#include "tools/JsonCopy.h"

// A ".tree" becomes the behaviour tree that enemies load by its name:
//   {"target": "Player", "calm": [1, 2], "rows": [["InAttackRange Attack01", "do Attack01"], ["do MoveToTarget"]]}
// The first row whose steps all succeed is taken. Steps are questions ("IsReachTarget 3", "not IsHit"), chances
// ("40%"), and what it does:
//   "do Attack05", "do Wait 0.8-1.4"
//   "do MoveToTarget until Attack02": until that one reaches it. With "around" behind it each runs on to a place of its
//   own, a metre from the target: for short blows
//   "roam 0.6-1.2 Back,LeftBack" keeps around its target for so long
//   "every 7": seven seconds must pass between two times, and before the first. They count from when the row gets there
//   "await Attack01", "forget Attack01", "call ...", "press ..." (for heroines whom the computer plays)
namespace {

using Question = eOwnerReferenceValue;

// What a question wants behind it, and how its value has to be written: one of another type always fails.
struct Form {
  // How the value is written. Flag compares with "true" and can be inverted, Fixed has no
  // comparison at all, Whole and Real need an operator and a number, Share takes a bare number,
  // and Unit takes Player or OtherObject.
  enum class Answer { Flag, Fixed, Whole, Real, Share, Unit };
  // What kind of word follows the question. Commands and numbers are checked when the step is
  // read, while the name of a mesh is passed on as it stands.
  enum class Names { None, Command, Number, Mesh };
  Answer answer = Answer::Flag;
  Names names = Names::None;
  bool asValue = false;  // the name is the value, not the parameter
};

// Empty for a question that is refused, which Ask reports just like an unknown name.
std::optional<Form> FormOf(Question question) {
  using A = Form::Answer;
  using N = Form::Names;
  // Questions without a row here are plain flags that take no further word. One that compares
  // numbers or wants a name has to be added, or its extra words are refused as having no meaning.
  static const std::map<Question, Form> kSpecial = {{Question::CurHp, {A::Real}},
                                                    {Question::CurHpPercentage, {A::Real}},
                                                    {Question::CurSpPercentage, {A::Real}},
                                                    {Question::AniSpeed, {A::Real}},
                                                    {Question::CheckDistance, {A::Real}},
                                                    {Question::LocalRandomValue, {A::Whole}},
                                                    {Question::GlobalRandomValue1, {A::Share}},
                                                    {Question::GlobalRandomValue2, {A::Share}},
                                                    {Question::GlobalRandomValue3, {A::Share}},
                                                    {Question::GlobalRandomValue4, {A::Share}},
                                                    {Question::GlobalRandomValue5, {A::Share}},
                                                    {Question::IsTarget, {A::Unit}},
                                                    {Question::HasTarget, {A::Fixed}},
                                                    {Question::IsAttacking, {A::Fixed}},
                                                    {Question::HasMinion, {A::Fixed}},
                                                    {Question::IsAllMinionDead, {A::Fixed}},
                                                    {Question::IsTiverneChargeComboAttack, {A::Fixed}},
                                                    {Question::CheckTimingHoldFrame, {A::Fixed}},
                                                    {Question::HasAction, {A::Fixed, N::Command, true}},
                                                    {Question::CheckCurrentAction, {A::Fixed, N::Command, true}},
                                                    {Question::HasMesh, {A::Fixed, N::Mesh, true}},
                                                    {Question::InAttackRange, {A::Flag, N::Command}},
                                                    {Question::IsActionPlaying, {A::Flag, N::Command}},
                                                    {Question::IsTargetActionPlaying, {A::Flag, N::Command}},
                                                    {Question::IsReachTarget, {A::Flag, N::Number}}};
  if (question == Question::None || question == Question::IsState) return {};  // never true
  const auto found = kSpecial.find(question);
  return found == kSpecial.end() ? Form() : found->second;
}

// The words of one step, taken from the front.
class Words {
 public:
  // Any run of blanks parts two words, so none of them is ever empty.
  explicit Words(std::string_view text) {
    std::istringstream stream{std::string(text)};
    for (std::string word; stream >> word;) words_.push_back(word);
  }
  bool empty() const { return at_ == words_.size(); }
  std::string Peek() const { return empty() ? std::string() : words_[at_]; }
  // Past the end this gives an empty string, so a missing word reaches the check that the caller
  // makes on it.
  std::string Take() { return empty() ? std::string() : words_[at_++]; }
  // Moves on only if the word matches, which lets optional words be tried one after another. The
  // counter is at least 1 after the step, so a match counts as true.
  bool Take(std::string_view word) { return !empty() && words_[at_] == word && ++at_; }

 private:
  std::vector<std::string> words_;
  std::size_t at_ = 0;
};

// "2", or "0.4-1" for any between the two.
bool ToRange(std::string_view text, float& least, float& most) {
  // Without a dash, the substr up to npos is the whole text.
  const std::size_t dash = text.find('-');
  if (!ToNumber(text.substr(0, dash), least)) return false;
  most = least;
  // "2" gives 2 and 2, "0.4-1" gives 0.4 and 1, and "1-0.4" is refused. The outputs may have
  // changed even when this returns false, so they count only after true.
  return dash == std::string_view::npos || (ToNumber(text.substr(dash + 1), most) && most >= least);
}

std::string RealText(float value) {  // with a point, or it would be read as a whole number
  std::string text = ToText(value);
  // 3 becomes "3.0", while 0.5 and numbers with an exponent stay as they are.
  return text.find_first_of(".e") == std::string::npos ? text + ".0" : text;
}

class TreeMaker {
 public:
  explicit TreeMaker(std::string content) : content_(std::move(content)) {}

  // The result is {name: {settings, "Node": [{"rows": selector}]}}. Text is returned even after a
  // mistake in a step, so the caller has to look at error before using it.
  std::string Make(const std::string& name, std::string& error) {
    JsonText text;
    if (!text.Parse(content_, error)) return {};
    const Json tree = text.root();
    writer_.BeginRecord();
    writer_.Name(name);
    writer_.BeginRecord();
    Settings(tree);
    writer_.Name("Node");
    writer_.BeginList();
    writer_.BeginRecord();
    writer_.Name("rows");
    Rows(tree["rows"]);
    writer_.End();
    writer_.End();
    writer_.End();
    writer_.End();
    // Also clears whatever the caller had in error when nothing went wrong.
    error = error_;
    return writer_.text();
  }

 private:
  void Fail(std::string_view at, const std::string& reason) {
    // The first mistake wins, since later ones may just follow from it.
    if (!error_.empty()) return;
    const std::size_t place = content_.find("\"" + std::string(at) + "\"");
    const auto end = place == std::string::npos ? content_.begin() : content_.begin() + static_cast<long>(place);
    error_ = "line " + std::to_string(std::count(content_.begin(), end, '\n') + 1) + ", \"" + std::string(at) +
             "\": " + reason;
  }

  void Member(const char* name, std::string_view value) {
    writer_.Name(name);
    writer_.Value(value);
  }
  void Member(const char* name, float value) {
    writer_.Name(name);
    writer_.Value(value);
  }

  void Settings(Json tree) {
    for (std::size_t i = 0; i < tree.size(); ++i) {
      const std::string_view name = tree.NameAt(i);
      const Json value = tree[i];
      if (name == "target") {
        // The conversion is just a check that the name exists; the tree keeps the name itself.
        if (eTargetOnStart target{}; !FromName(value.AsText(), target)) Fail(name, "nobody to target");
        Member("TargetOnStart", value.AsText());
      } else if (name == "calm") {
        // {"calm": [1, 2]} gives a minimum of 1 and a maximum of 2.
        Member("AttackImpossibleTimeMin", static_cast<float>(value[std::size_t{0}].AsReal()));
        Member("AttackImpossibleTimeMax", static_cast<float>(value[1].AsReal()));
      } else if (name == "aggro") {
        // All three parts go into one text, so [5, 10] is written as "true,5,10".
        Member("CheckAggro", "true," + ToText(static_cast<float>(value[std::size_t{0}].AsReal())) + "," +
                                 ToText(static_cast<float>(value[1].AsReal())));
      } else if (name != "rows") {
        // Rows are left for Make, which writes them after the settings. Any other name is refused,
        // so that a misspelt setting doesn't vanish silently.
        Fail(name, "a tree has no such member");
      }
    }
  }

  // The first row whose steps all succeed is taken.
  void Rows(Json rows) {
    // Holds for nested rows too, as Step's neighbours in a row may be selectors of their own that
    // come through here again.
    if (rows.kind() != Json::Kind::List || rows.size() == 0) Fail("rows", "a tree needs a list of rows");
    writer_.BeginRecord();
    Member("Type", "Selector");
    writer_.Name("Node");
    writer_.BeginList();
    for (std::size_t i = 0; i < rows.size(); ++i) {
      writer_.BeginRecord();
      // Counted from 1 within its own selector, so nested rows start at row1 again.
      writer_.Name("row" + std::to_string(i + 1));
      writer_.BeginRecord();
      Member("Type", "Sequence");
      writer_.Name("Node");
      writer_.BeginList();
      for (std::size_t k = 0; k < rows[i].size(); ++k) {
        const Json step = rows[i][k];
        writer_.BeginRecord();
        // A step is a record with one member, named by its own words, so the packed tree can be
        // read against its source. Steps that aren't text are named "rows".
        writer_.Name(step.kind() == Json::Kind::Text ? step.AsText() : "rows");
        // Tested before "Type": an object with both is taken as nested rows. These form a selector
        // inside the sequence, so the row goes on when one of them succeeds.
        if (step["rows"])
          Rows(step["rows"]);
        else if (step["Type"])  // a node in its own words
          CopyValue(step, writer_);
        else
          Step(step.AsText());
        writer_.End();
      }
      writer_.End();
      writer_.End();
      writer_.End();
    }
    writer_.End();
    writer_.End();
  }

  void Step(std::string_view step) {
    // Kept for the messages, since Fail finds the line by the full text of the step. It must be
    // set before any helper can fail.
    step_ = step;
    Words words(step);
    writer_.BeginRecord();
    const std::string verb = words.Take();
    if (verb == "do") {
      Do(words);
    } else if (verb == "roam") {
      Roam(words);
    } else if (verb == "every") {
      Member("Type", "CoolTime");
      // "every 7" writes a CoolTime of 7.
      Member("CoolTime", Number(words.Take()));
    } else if (verb == "call") {
      Member("Type", "CallFunc");
      Named<eOwnerCallFunc>("Func", words.Take(), "function");
    } else if (verb == "await" || verb == "forget") {
      Member("Type", verb == "await" ? "WaitAction" : "RemoveAction");
      Named<eActionCommand>("Command", words.Take(), "command");
    } else if (verb == "press") {
      Press(words);
    } else if (verb.ends_with('%')) {
      // "40%" loses its sign and becomes the value 40 without a comparison. Fractions are cut, so
      // "12.5%" counts as 12.
      const float share = Number(verb.substr(0, verb.size() - 1));
      Condition("GlobalRandomValue1", "", "", std::to_string(static_cast<int>(share)));
    } else {
      // After "not" the question is the next word; otherwise the word already taken is the
      // question itself.
      const bool inverse = verb == "not";
      Ask(inverse ? words.Take() : verb, words, inverse);
    }
    // Each branch above takes just what it understands, so this one check catches misspelt,
    // surplus and misplaced words for all of them.
    if (!words.empty()) Fail(step_, "\"" + words.Peek() + "\" has no meaning there");
    writer_.End();
  }

  void Do(Words& words) {
    // The optional parts are tried once and in this order: direction, time, until, around,
    // turning. In "do Attack01 around until Attack02" the "until" comes too late and is left over,
    // which Step reports.
    Member("Type", "Action");
    Named<eActionCommand>("Command", words.Take(), "command");
    if (eDirection direction{}; FromName(words.Peek(), direction)) Member("Direction", words.Take());
    float least = 0, most = 0;
    // Peeked at first, because the time is optional and the word may belong to a later part. "do
    // Wait 0.8-1.4" gives 0.8 and 1.4, "do Wait 2" gives 2 for both.
    if (ToRange(words.Peek(), least, most)) {
      words.Take();
      Member("MinValue", least);
      Member("MaxValue", most);
    }
    if (words.Take("until")) Named<eActionCommand>("DistCommand", words.Take(), "command");
    if (words.Take("around")) Member("PosByTargetDir", "true");
    if (words.Take("turning")) Member("LookAtByRotation", 1);
  }

  // "press Attack ToTarget until Attack01" waits for that blow, "press Dash FromTarget 0.5" half a second, and
  // "press StartCharge ToTarget 0.8-1.5" holds the button for so long.
  void Press(Words& words) {
    Member("Type", "Input");
    // Remembered because it decides below what a time means: how long StartCharge is held, or how
    // long any other button waits.
    const std::string button = words.Take();
    Named<eButtonType>("Button", button, "button");
    if (eDirection direction{}; FromName(words.Peek(), direction)) Member("Direction", words.Take());
    float least = 0, most = 0;
    if (ToRange(words.Peek(), least, most)) {
      words.Take();
      const bool charges = button == "StartCharge";
      // A single number makes both ends equal, so "press Dash 0.5" passes and "press Dash 0.5-1"
      // doesn't.
      if (!charges && least != most) Fail(step_, "only a charge lasts for any time between two");
      Member(charges ? "MinChargeTime" : "WaitTime", ToText(least));
      if (charges) Member("MaxChargeTime", ToText(most));
    }
    // Names an animation here, where "until" in Do and Roam names a command.
    if (words.Take("until")) Named<eAnimation>("WaitCutFrame", words.Take(), "animation");
  }

  void Roam(Words& words) {
    Member("Type", "HangingAround");
    float least = 0, most = 0;
    // Taken at once and not just peeked at, since roaming can't do without a time.
    if (!ToRange(words.Take(), least, most)) Fail(step_, "it needs a time: 1-2");
    Member("MinDuration", least);
    Member("MaxDuration", most);
    // Directions may be left out, so the words that can follow them must not be mistaken for one.
    if (!words.empty() && words.Peek() != "until" && words.Peek() != "turning") {
      const std::string directions = words.Take();
      // "Back,LeftBack" is a single word because it has no blanks. Its parts are checked one by
      // one, then the list is written whole.
      for (const std::string& one : Split(directions, ','))
        if (eDirection direction{}; !FromName(one, direction)) Fail(step_, "there is no direction " + one);
      Member("Direction", directions);
    }
    if (words.Take("until")) Named<eActionCommand>("DistCommand", words.Take(), "command");
    if (words.Take("turning")) Member("Turn", "true");
  }

  void Ask(const std::string& name, Words& words, bool inverse) {
    Question question{};
    const bool known = FromName(name, question);
    const std::optional<Form> form = known ? FormOf(question) : std::nullopt;
    if (!form) return Fail(step_, "there is no condition " + name);

    std::string param;
    // The name comes before any value: "InAttackRange Attack01" takes Attack01 here.
    if (form->names != Form::Names::None) param = words.Take();
    if (eActionCommand command{}; form->names == Form::Names::Command && !FromName(param, command))
      Fail(step_, "there is no command " + param);
    // Called for its check alone; the parameter is written as it was typed.
    if (form->names == Form::Names::Number) Number(param);

    const std::string equal = inverse ? "NotEqual" : "Equal";
    switch (form->answer) {
      case Form::Answer::Flag:
        // "not IsHit" becomes IsHit NotEqual "true".
        return Condition(name, param, equal, "true");
      case Form::Answer::Fixed:
        // No comparison is written for these, so there is nothing that could carry the "not".
        if (inverse) Fail(step_, "it can't be asked the other way round");
        // "HasAction Attack01" puts Attack01 in the value, while a fixed question without a name
        // gets "true".
        return Condition(name, "", "", form->asValue ? param : "true");
      case Form::Answer::Unit:
        param = words.Take();
        if (param != "Player" && param != "OtherObject") Fail(step_, "it asks for Player or OtherObject");
        return Condition(name, "", equal, param);
      case Form::Answer::Share:
        return Condition(name, "", "", std::to_string(static_cast<int>(Number(words.Take()))));
      default:
        break;
    }
    static const std::map<std::string, const char*> kCompare = {{"=", "Equal"},   {"!=", "NotEqual"},
                                                                {"<", "Less"},    {"<=", "LessEqual"},
                                                                {">", "Greater"}, {">=", "GreaterEqual"}};
    const auto compare = kCompare.find(words.Take());
    // "not" is refused as well, since the opposite operator says the same: >= in place of "not"
    // with <.
    if (compare == kCompare.end() || inverse) return Fail(step_, "it compares with =, !=, <, <=, > or >=");
    const float value = Number(words.Take());
    // "CurHpPercentage < 50" is written as Less and "50.0"; a Whole question would get "50", with
    // any fraction cut.
    Condition(name, "", compare->second,
              form->answer == Form::Answer::Real ? RealText(value) : std::to_string(static_cast<int>(value)));
  }

  void Condition(const std::string& reference, const std::string& param, const std::string& compare,
                 const std::string& value) {
    Member("Type", "Condition");
    Member("Reference", reference);
    Member("Value", value);
    // Empty means that the member is left out, not that it is written empty.
    if (!compare.empty()) Member("Compare", compare);
    if (!param.empty()) Member("Param", param);
  }

  template <class E>
  void Named(const char* member, const std::string& name, const char* kind) {
    // E is the enum whose names are allowed. The value found is dropped and the name is written,
    // even after a failure, as the tree is thrown away then.
    if (E value{}; !FromName(name, value)) Fail(step_, std::string("there is no ") + kind + " \"" + name + "\"");
    Member(member, name);
  }

  float Number(const std::string& text) {
    float value = 0;
    // The caller gets a number even after a failure and goes on with it; the remembered error
    // keeps it out of the package.
    if (!ToNumber(text, value)) Fail(step_, "\"" + text + "\" is no number");
    return value;
  }

  std::string content_, error_, step_;
  JsonWriter writer_;
};

bool MakeTree(const PackSource& source, PackageWriter& package, std::string& error) {
  std::string content, tree;
  if (!ReadSource(source.file, content))
    error = "it can't be read";
  else
    tree = TreeMaker(content).Make(std::filesystem::path(source.path).stem().string(), error);
  // Fail gives just the line and the step, so the file is put in front here.
  if (!error.empty()) error = source.file + ": " + error;
  // With an error the half-right tree is dropped before the package sees it.
  return error.empty() && package.Add(source.PathAs(".json"), tree);
}
REGISTER_CONVERTER(MakeTree, ".tree")

}  // namespace
