/*
 * Joins a description with those it builds on into a single one. AddFile loads a file and, depth
 * first, those it names; texts_ then holds them from the highest to the lowest, with the folder of
 * each at the same place in folders_. Read, AddAbove and AddBelow all end in Join, which merges
 * the layers anew into whole_, where operator[] looks things up.
 */
#include "tools/Description.h"

#include <algorithm>

#include "engine/assets/PackSources.h"
#include "engine/base/Bytes.h"
#include "tools/JsonCopy.h"

namespace {

// Components add up, those of the lowest description first. Of one class the highest holds, and {"without": "Player"}
// leaves one out that a lower description has.
void JoinComponents(const std::vector<Json>& lists, JsonWriter& writer) {
  // Layer 0 is the highest. Only the layers above are asked, so two components of one class in the
  // same list both stay.
  auto saidAbove = [&](std::size_t layer, std::string_view name) {
    for (std::size_t above = 0; above < layer; ++above)
      for (std::size_t i = 0; i < lists[above].size(); ++i)
        if (lists[above][i]["class"].AsText() == name || lists[above][i]["without"].AsText() == name) return true;
    return false;
  };
  writer.BeginList();
  // Counts down from the lowest layer. Above [{"class": "Player"}, {"class": "A"}], a list
  // [{"without": "Player"}, {"class": "B"}] leaves A, then B.
  for (std::size_t layer = lists.size(); layer-- > 0;)
    for (std::size_t i = 0; i < lists[layer].size(); ++i)
      if (!lists[layer][i]["without"] && !saidAbove(layer, lists[layer][i]["class"].AsText()))
        CopyValue(lists[layer][i], writer);
  writer.End();
}

// One value of several layers: the first that says anything wins.
void MergeValues(const std::vector<Json>& layers, JsonWriter& writer) {
  // Only records are merged. A number, a text or a plain list hides whatever lies below it.
  if (layers[0].kind() != Json::Kind::Record) return CopyValue(layers[0], writer);
  std::vector<std::string> names;
  for (Json layer : layers)
    for (std::size_t i = 0; i < layer.size() && layer.kind() == Json::Kind::Record; ++i) {
      std::string name(layer.NameAt(i));
      // "gear", "gear+" and "gear=" are all gathered under "gear", which is written once.
      if (name.ends_with('+') || name.ends_with('=')) name.pop_back();
      if (std::find(names.begin(), names.end(), name) == names.end()) names.push_back(name);
    }
  writer.BeginRecord();
  for (const std::string& name : names) {
    std::vector<Json> values, added;
    for (Json layer : layers) {
      // An addition counts until a layer has the plain value, since that value replaces everything
      // below it. A layer may have both.
      if (values.empty() && layer[name + "+"]) added.push_back(layer[name + "+"]);
      if (layer[name]) values.push_back(layer[name]);
      if (!layer[name + "="]) continue;
      values.push_back(layer[name + "="]);
      // Nothing lower is looked at, so a record or a component list has no layer left to take
      // from.
      break;
    }
    writer.Name(name);
    if (name == "components" || name == "modelComponents") {
      JoinComponents(values, writer);
      continue;
    }
    if (added.empty()) {
      MergeValues(values, writer);
      continue;
    }
    writer.BeginList();
    // The plain list goes in last and the loop runs backwards, so it comes out first: "gear+" [c]
    // over "gear+" [b] over "gear" [a] gives a, b, c.
    if (!values.empty()) added.push_back(values[0]);
    for (auto list = added.rbegin(); list != added.rend(); ++list)
      for (std::size_t i = 0; i < list->size(); ++i) CopyValue((*list)[i], writer);
    writer.End();
  }
  writer.End();
}

}  // namespace

bool Description::Read(const std::filesystem::path& file, std::string& error) {
  return AddFile(file, error) && Join(error);
}

bool Description::AddFile(const std::filesystem::path& file, std::string& error) {
  std::string content;
  // Takes its place before the files it is like, which makes it outrank them. If A is like [B, C]
  // and B is like D, the order is A, B, D, C.
  texts_.emplace_back();
  if (!ReadSource(file.string(), content)) {
    error = file.string() + " can't be read";
    return false;
  }
  if (!texts_.back().Parse(content, error)) {
    error = file.string() + ": " + error;
    return false;
  }
  folders_.push_back(file.parent_path());
  Json like = texts_.back().root()["like"];
  if (like.kind() == Json::Kind::Text) return AddFile(file.parent_path() / like.AsText(), error);
  // The names are copied because AddFile grows texts_, which may move the text that like belongs
  // to.
  std::vector<std::string> others;
  for (std::size_t i = 0; i < like.size(); ++i) others.emplace_back(like[i].AsText());
  return std::all_of(others.begin(), others.end(),
                     [&](auto& other) { return AddFile(file.parent_path() / other, error); });
}

bool Description::AddAbove(const std::string& text, std::string& error) {
  texts_.emplace(texts_.begin());
  // Keeps folders_ in step with texts_. The text has no file, so its folder is empty. From here
  // on, Own reads this text.
  folders_.emplace(folders_.begin());
  return texts_.front().Parse(text, error) && Join(error);
}
bool Description::AddBelow(const std::string& text, std::string& error) {
  texts_.emplace_back();
  folders_.emplace_back();
  return texts_.back().Parse(text, error) && Join(error);
}

std::filesystem::path Description::Beside(std::string_view name) const {
  // The highest layer that has the name decides, and its path is taken from that layer's own
  // folder.
  for (std::size_t i = 0; i < texts_.size(); ++i)
    if (Json value = texts_[i].root()[name]) return folders_[i] / value.AsText();
  return {};
}

bool Description::Join(std::string& error) {
  std::vector<Json> layers;
  // MergeValues looks at layers[0], so there must be a text by now; each caller has added one.
  for (const JsonText& text : texts_) layers.push_back(text.root());
  JsonWriter writer;
  MergeValues(layers, writer);
  return whole_.Parse(writer.text(), error);
}
