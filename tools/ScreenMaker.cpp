/*
 * Converts a ".screen" description into the text of a prefab and adds it to the package. Make lets
 * ScreenForm read the file, and Screen picks a window, a page or a slot; from there Body, Group,
 * Put and PutObject walk down the widgets, with ScreenForm giving the places and TemplateWriter
 * taking the output. While objects are written, Bind notes their paths in units_, so the component
 * that holds these references is written after the objects it refers to. The sets and counters at
 * the end of the class follow the widget in work, which makes the order of the calls matter.
 */
#include <algorithm>
#include <array>
#include <filesystem>
#include <functional>
#include <set>
#include <utility>

#include "engine/assets/PackSources.h"
#include "engine/assets/Packer.h"
#include "tools/ScreenForm.h"
#include "tools/TemplateWriter.h"

// A ".screen" becomes the template of a screen, or of a part of one. Rows and columns find the places; each widget says
// which field of the class refers to it, and what a tap calls:
//   {"window": [760, 380], "title": 51, "beside": "OnClick_CancelBtn",
//    "rows": [{"text": "", "field": "kTextLabel"}],
//    "buttons": [{"button": 2, "tap": "OnClick_CancelBtn"}, {"button": 1, "tap": "OnClick_BuyBtn", "accent": true}]}

namespace {

// A component whose fields and operations widgets name.
struct Unit {
  const ClassInfo* info;
  // Empty for the screen's own object, so a tap handled there is written as ":" and the class
  // name.
  std::string path;                                        // of its object
  std::map<std::string, std::vector<std::string>> fields;  // and the objects that they refer to
};

// Members that every widget may have. The second ones make an object of a mere group.
constexpr std::array kOfAll{"size", "width", "height", "at", "gap", "pad", "align", "depth", "colour", "times"};
// A group with one of these gets an object of its own; without them its widgets go straight into
// the object around it. PutObject also accepts these names on every widget, so a name added here
// is no longer reported as unknown.
constexpr std::array kOfObjects{"name",     "field", "hidden",     "class",    "back", "tap",    "tag",    "scale",
                                "rotation", "layer", "components", "children", "with", "notice", "upright"};

// Good for one screen: the writer, the units and the taken paths are not reset between calls of
// Make.
class ScreenMaker {
 public:
  explicit ScreenMaker(const PackSource& source)
      : form_(source.file), name_(std::filesystem::path(source.path).stem().string()) {}

  // The text is returned even after a failure and may then be incomplete, so the caller must look
  // at the error first.
  std::string Make(std::string& error) {
    if (form_.Read()) {
      root_ = form_.root();
      const ClassInfo* info = form_.ClassOf(root_["class"], "UI" + name_);
      if (info) {
        // The screen's own class goes in first and is never removed. RootUnit finds it at the
        // front, and the messages of Bind and Tap rely on the list not being empty.
        units_.push_back({info, "", {}});
        writer_.Record([&] { Screen(); });
      }
    }
    error = form_.error();
    return writer_.text();
  }

 private:
  using Size = Vec2;
  // The parts of a row that stand one below the other in an upright window.
  struct Stack {
    struct Part {
      Piece piece;
      Box box;  // in a wide window
      // In an upright one:
      Size size;  // before it is scaled
      float scale = 1;
      Vec2 shift;  // from where it stands in a wide one

      float height() const { return size.y * scale; }
    };
    std::vector<Part> parts;
    Size window;  // the upright one
  };

  // ---- Whole screens

  void Screen() {
    // The first of the three counts, so a screen with both "window" and "page" is a window.
    if (root_["window"]) return Window(VectorOf(root_["window"]), VectorOf(root_["at"]));
    if (root_["page"]) return Page();
    if (root_["slot"]) return Slot(VectorOf(root_["slot"]));
    form_.Fail(root_, "a screen is a \"window\", a \"page\" or a \"slot\"");
  }

  // Dialog.prefab in another size, and in a third one where an upright window shows it: "upright": [740, 1200], or
  // "stacked": the parts of its row then stand one below the other. It lies below the plates of all templates that are
  // used in it.
  void Window(Size size, Vec2 at) {
    // The upper right corner of the title line. A window of 760 by 380 at the middle has it at
    // {346, 154}; left is the same point mirrored, -346.
    const Vec2 corner = at + size / 2 - Vec2{34, 36};
    const Json close = root_["close"], beside = root_["beside"] ? root_["beside"] : close;
    const Piece head = form_.GroupOf(root_["head"], "row", 10);
    const float end = corner.x - (close ? 36 : 0), left = 2 * at.x - corner.x;
    // Leaves 24 at either side, 76 above for the title line and 13 below. StackOf adds the same 48
    // and 89 back as kFrame, so the two must agree.
    const Box body{at - Vec2{0, 31.5f}, size - Vec2{48, 89}};
    const bool isStacked = root_["upright"].AsText() == "stacked";
    const Stack stack = isStacked ? StackOf(body) : Stack();
    const Size upright = isStacked ? stack.window : root_["upright"] ? VectorOf(root_["upright"]) : size;
    // Half the growth, as the window stays centred: from 760 by 380 to 740 by 1200 the upper right
    // corner moves by {-10, 410}. Things at the left side take the opposite x.
    const Vec2 moved = (upright - size) / 2;  // its corner
    // In a 760 wide window with a close button and no head this is 310 + 346 - 24 = 632. A head
    // takes its width from it.
    const float titled = end - left - 24 - std::max(head.size.x, 0.0f);
    const bool isHeadBelow = root_["headBelow"].AsBool();
    CheckHead(head, titled + 2 * moved.x);
    const auto follow = [&](Vec2 shift, Size room) {
      if (root_["upright"]) Upright(shift, room);
    };
    Whole("Dialog", 200000, [&] {
      if (beside) writer_.Object({"Cover", {}}, [&] { Tap(beside); });
      writer_.Object({"Root", {}}, {}, [&] {
        writer_.Object({"Shadow", at - Vec2{0, 10}}, [&] {
          writer_.Sprite("shadow", size + Vec2{90, 90}, -1);
          follow({}, upright + Vec2{90, 90});
        });
        writer_.Object({"Window", at}, [&] {
          writer_.Sprite("window", size, 0);
          follow({}, upright);
        });
        writer_.Object({"Mark", {left, corner.y}}, [&] { follow({-moved.x, moved.y}, {}); });
        Title("title", {left + 14, corner.y}, titled, nullptr, [&] {
          // The title gains or loses width at both sides, and gets the head's share as well once
          // that has moved below.
          follow({-moved.x, moved.y}, {titled + 2 * moved.x + (isHeadBelow ? head.size.x : 0), 40});
        });
        writer_.Object({"Line", {at.x, corner.y - 29}}, [&] {
          writer_.Sprite("white", {size.x - 60, 2}, 3);
          follow({0, moved.y}, {upright.x - 60, 2});
        });
        const Vec2 right{end - head.size.x / 2, corner.y};
        // To move in an upright window the head needs an object of its own, with its widgets
        // placed around that object's centre. Otherwise they stand directly in Root.
        if (root_["upright"] && head.json)
          writer_.Object(
              {"Head", right},
              [&] {
                if (!isHeadBelow) return follow(moved, {});
                // The x brings the head to the middle of the window, the y to 66 below the title
                // line. It is scaled down when wider than the upright window less 48, but never
                // up.
                Upright({at.x - right.x, moved.y - 66}, std::min(1.0f, (upright.x - 48) / head.size.x));
              },
              [&] {
                Group(head, {{}, head.size}, 3, "Right");
              });
        else
          Group(head, {right, head.size}, 3, "Right");
        if (close)
          writer_.Object({"Close", corner, true, "IconButton"}, [&] {
            Tap(close);
            follow(moved, {});
          });
        if (isStacked)
          PutStack(stack);
        else
          Body(body, "Center");
      });
    });
  }

  // What moved below the title by itself would cover the rest.
  void CheckHead(const Piece& head, float titled) {
    // The title keeps at least 100. With 60 left for the title and a head of 300, the message
    // allows the head 260.
    constexpr float kTitled = 100;
    if (!head.json || !root_["upright"] || root_["headBelow"] || titled >= kTitled) return;
    const int room = static_cast<int>(head.size.x - (kTitled - titled));
    form_.Fail(root_["head"], "in the upright window only " + std::to_string(room) +
                                  " are left for it beside the title; or let it stand below, \"headBelow\": true, and"
                                  " the rest leave 54 free there by its \"upright\"");
  }

  Stack StackOf(Box body) {
    // Together the room and the frame make 740 by 1200, the largest window that stacking gives.
    // The width is fixed, while the height shrinks to what the parts need.
    constexpr Vec2 kRoom{692, 1111}, kFrame{48, 89};
    constexpr float kGap = 14;
    const Piece row = form_.GroupOf(root_["row"], "row", RealOf(root_["gap"], 10));
    if (!row.json || root_["buttons"])
      form_.Fail(root_["upright"], "only a \"row\" can be stacked, without \"buttons\"");
    Stack stack;
    // The row is first arranged as in the wide window, because each part's shift is counted from
    // there. The parts copy their pieces, as the row itself ends with this function.
    for (const auto& [piece, box] : form_.Arrange(row, body, root_["align"].AsText("Center"))) {
      const Json own = piece->json["upright"]["size"];
      stack.parts.push_back({*piece, box, own ? VectorOf(own) : box.size});
    }
    // These pointers lead into stack.parts, which must not grow from here on.
    std::vector<Stack::Part*> stacked;
    for (Stack::Part& part : stack.parts)
      if (part.piece.isPlaced())
        KeepWithin(part, body.centre.x, kRoom.x);
      else
        stacked.push_back(&part);

    const float gaps = kGap * static_cast<float>(stacked.size() - 1);
    // The gaps are taken off before the parts are scaled and added again afterwards, since they
    // don't grow with them.
    const float height = gaps + Enlarge(stacked, {kRoom.x, kRoom.y - gaps});
    float top = body.centre.y + height / 2;
    for (Stack::Part* part : stacked) {
      // From the centre in the wide row to the place in the stack, which is filled from the top
      // down around the body's middle.
      part->shift = Vec2{body.centre.x, top - part->height() / 2} - part->box.centre;
      top -= part->height() + kGap;
    }
    stack.window = Vec2{kRoom.x, height} + kFrame;
    return stack;
  }

  // What has a place by itself stays there, but doesn't reach out of the window.
  static void KeepWithin(Stack::Part& part, float middle, float width) {
    part.scale = std::min(1.0f, width / part.size.x);
    // The clamp keeps both edges inside. With a width of 692, a part 200 wide may stand up to 246
    // from the middle, so one at 300 is shifted by -54. Its height in the window doesn't change.
    const float aside = (width - part.size.x * part.scale) / 2, x = part.box.centre.x - middle;
    part.shift.x = std::clamp(x, -aside, aside) - x;
  }

  // Each part becomes as wide as there is room, unless all would be too high then. Gives their height.
  static float Enlarge(std::vector<Stack::Part*> parts, Size room) {
    constexpr float kLargest = 1.4f;
    // The vector is a copy, so sorting leaves the caller's order from top to bottom alone; the
    // scales still reach the parts through the pointers.
    std::ranges::sort(parts, std::greater(), [](const Stack::Part* part) { return part->size.x; });
    float unscaled = 0, height = 0;
    for (const Stack::Part* part : parts) unscaled += part->size.y;
    for (Stack::Part* part : parts) {  // the widest grow least, and leave more height to the others
      // The last limit shares the height still free among the parts still to come. In a room of
      // 692 by 1000, a part of 692 by 500 can't grow and keeps 1; one of 300 by 400 then gets 500
      // / 400 = 1.25, and the room is full.
      part->scale = std::min({kLargest, room.x / part->size.x, (room.y - height) / unscaled});
      unscaled -= part->size.y;
      height += part->height();
    }
    return height;
  }

  void PutStack(const Stack& stack) {
    int number = 0;
    for (const Stack::Part& part : stack.parts) {
      // Shift and scale belong to an object around the widget, which is itself laid out in its
      // wide size. A widget's own "upright" members are written by PutObject on the object inside.
      const auto follow = [&] { Upright(part.shift, part.scale); };
      const auto widget = [&] { Put(part.piece, {{}, part.box.size}, 3, root_["align"].AsText("Center")); };
      writer_.Object({"Part" + std::to_string(++number), part.box.centre}, follow, widget);
    }
  }

  // The whole screen below the upper bar. "page": "clear" leaves the scene behind it in view.
  void Page() {
    static const TextStyle kOver{20, true, "#FFC9A0"}, kTitle{36, true, "#F0F7FF"};
    const Piece head = form_.GroupOf(root_["head"], "row", 20);
    // An upright page caps the title at 740, as the full width of a wide page would not fit there.
    const float room = 1170 - std::max(head.size.x, 0.0f), width = root_["upright"] ? std::min(room, 740.0f) : room;
    Whole("ScreenBase", 100, [&] {
      if (root_["page"].AsText() != "clear")
        writer_.Object({"Shade", {}}, [&] { writer_.Sprite("white", {4000, 2400}, 0, "#140A22B0"); });
      writer_.Object({"Root", {}}, {}, [&] {
        const float mark = root_["over"] ? 72.0f : 44.0f;
        if (root_["title"])
          writer_.Object({"Mark", {-600, 218}}, [&] {
            writer_.Sprite("accent", {5, mark}, 2);
            Upright(root_);
          });
        Title("over", {-584, 240}, width, &kOver);
        Title("title", {-584, root_["over"] ? 204.0f : 218.0f}, width, &kTitle);
        const Vec2 right{600 - head.size.x / 2, 216};
        // Like in a window, a head that has to move gets its own object; the shift of -right.x
        // brings it to the middle.
        if (root_["upright"] && head.json)  // below the title
          writer_.Object(
              {"Head", right},
              [&] {
                Upright({-right.x, 284});
              },
              [&] {
                Group(head, {{}, head.size}, 3, "Right");
              });
        else
          Group(head, {right, head.size}, 3, "Right");
        // Both boxes end at -350. Without a title the upper edge rises from 190 to 256.
        Body(root_["title"] ? Box{{0, -80}, {1200, 540}} : Box{{0, -47}, {1200, 606}}, "Center");
      });
    });
  }

  // Where the parts of a screen stand in an upright window.
  void Upright(Vec2 shift, Size size = {}) {
    writer_.Component("UprightPlace", [&] {
      writer_.Member("shift", shift);
      if (size != Size()) writer_.Member("size", size);
    });
  }
  void Upright(Vec2 shift, float scale) {
    writer_.Component("UprightPlace", [&] {
      writer_.Member("shift", shift);
      writer_.Member("scale", scale);
    });
  }
  void Upright(Json page) {
    if (page["upright"]) Upright(Vec2{214, 342});
  }

  void Whole(const char* use, int depth, const TemplateWriter::Part& children) {
    // Must be set before the children are written, since the lists among them put their own panel
    // one above it.
    panelDepth_ = static_cast<int>(root_["depth"].AsWhole(depth));
    writer_.Member("use", use);
    writer_.List("children", [&] {
      children();
      writer_.CopyAll(root_["children"]);
    });
    // The components come after the children because RootUnit writes the references that Bind
    // gathers while the children are written.
    writer_.List("components", [&] {
      writer_.Component("Panel", [&] { writer_.Member("depth", panelDepth_); });
      RootUnit();
    });
  }

  // A part of other screens, such as a list's cell.
  void Slot(Size size) {
    const std::string_view back = root_["back"].AsText("cell");
    const float pad = RealOf(root_["pad"]);
    writer_.Member("layer", 5);
    writer_.List("children", [&] {
      // Without "pad" the contents keep 12 free at the sides and 8 above and below. "pad" replaces
      // both by one value.
      Body({{}, size - (root_["pad"] ? Vec2{2 * pad, 2 * pad} : Vec2{24, 16})}, "Left");
      writer_.CopyAll(root_["children"]);
    });
    writer_.List("components", [&] {
      // "back": "" gives a slot without a plate; leaving "back" out gives "cell".
      if (!back.empty()) writer_.Sprite(back, size, 1, form_.ColourOf(root_["colour"]));
      writer_.TapArea(size);
      if (root_["tap"]) Tap(root_["tap"]);
      RootUnit();
    });
  }

  void RootUnit() {
    static const std::set<std::string, std::less<>> kKnown{
        "window",    "page",       "slot",     "class", "depth",   "at",  "title",   "over",  "head",
        "headBelow", "close",      "beside",   "rows",  "row",     "gap", "buttons", "align", "back",
        "colour",    "components", "children", "tap",   "without", "pad", "upright"};
    // Collects the members that the form itself has no meaning for. WriteUnit removes those that
    // are fields of the screen's class, and what remains is reported as a likely misspelling.
    others_.clear();
    for (std::size_t i = 0; i < root_.size(); ++i)
      if (!kKnown.contains(root_.NameAt(i))) others_.emplace(root_.NameAt(i));
    const Unit& unit = units_.front();
    for (const Field& field : unit.info->fields) NeedWidget(unit, field);
    WriteUnit(unit, root_);
    writer_.CopyAll(root_["components"]);
    for (const std::string& other : others_)
      form_.Fail(root_[other], "neither a screen nor " + unit.info->name + " has \"" + other + "\"");
  }

  // Nobody would notice a forgotten one.
  void NeedWidget(const Unit& unit, const Field& field) {
    const std::string name(field.name);
    // For a list the type of its elements decides, so a list of widgets has to be filled as well.
    const FieldType& type = field.type->element ? *field.type->element : *field.type;
    // A field is settled when a widget was bound to it or the screen names it directly as a
    // member.
    if (!type.isPart || name == "ParentGO" || unit.fields.contains(name) || root_[name]) return;
    const Json without = root_["without"];
    for (std::size_t i = 0; i < without.size(); ++i)
      if (without[i].AsText() == name) return;
    form_.Fail(root_, "no widget is " + unit.info->name + "'s " + name + ", and \"without\" doesn't list it");
  }

  // That of a window has its looks from Dialog.prefab.
  void Title(const char* member, Vec2 at, float width, const TextStyle* style, const TemplateWriter::Part& more = {}) {
    // The title may be the text itself or a record with "text" and "field".
    const Json title = root_[member], text = title.kind() == Json::Kind::Record ? title["text"] : title;
    if (!title) return;
    // Without a style the object is called "Title" and just overrides parts of the one in the used
    // template; with a style it is a new label named after the member.
    writer_.Object({style ? member : "Title", at}, [&] {
      Bind(title["field"], writer_.path());
      if (style) {
        Upright(root_);
        return writer_.Label(text, {width, static_cast<float>(style->size) * 1.4f}, *style, 3, "Left");
      }
      writer_.Component("TextLabel", [&] {
        writer_.Member("width", static_cast<int>(width));
        // An empty text is left out, so that it doesn't replace what the template has.
        if (!text.AsText().empty()) writer_.Member("text", text.AsText());
      });
      writer_.Localized(text);
      if (more) more();
    });
  }

  // The rows, and below them the buttons.
  void Body(Box box, std::string_view align) {
    const Piece buttons = form_.GroupOf(root_["buttons"], "row", 24);
    if (buttons.json) {
      // Buttons 54 high stand 8 above the lower edge and cost the rest 74 of its height. Moving
      // its centre up by 37 keeps the upper edge where it was.
      const float height = buttons.size.y, bottom = box.centre.y - box.size.y / 2;
      Group(buttons, {{box.centre.x, bottom + 8 + height / 2}, {box.size.x, height}}, 4, "Center");
      box = {box.centre + Vec2{0, 10 + height / 2}, box.size - Vec2{0, 20 + height}};
    }
    const char* kind = root_["rows"] ? "rows" : "row";
    Group(form_.GroupOf(root_[kind], root_["rows"] ? "column" : "row", RealOf(root_["gap"], 10)), box, 3,
          root_["align"].AsText(align));
  }

  // ---- Widgets

  void Group(const Piece& group, Box box, int depth, std::string_view align) {
    // Each group is arranged only now, when its final box is known, because pieces that take the
    // rest had no size while measuring.
    for (const auto& [piece, place] : form_.Arrange(group, box, align)) {
      Put(*piece, place, depth, align);
      if (group.kind == "pile") depth += 3;  // the later ones lie above
    }
  }

  void Put(const Piece& piece, Box box, int depth, std::string_view align) {
    if (piece.kind.empty()) return;  // a space
    const auto isSaid = [&](const char* member) { return static_cast<bool>(piece.json[member]); };
    // Widgets inside a repeated one see its number, and an inner repetition hides the outer one
    // until it is done. The old value is put back at the end, so there must be no return in
    // between.
    const int around = std::exchange(number_, piece.number < 0 ? number_ : piece.number);
    align = piece.json["align"].AsText(align);
    depth = static_cast<int>(piece.json["depth"].AsWhole(depth));
    // A mere group leaves no object behind: its pieces are placed directly in the surrounding one,
    // with the box counted from that object's centre.
    if (piece.isGroup() && std::none_of(kOfObjects.begin(), kOfObjects.end(), isSaid))
      Group(piece, box, depth, align);
    else
      PutObject(piece, box, depth, align);
    number_ = around;
  }

  void PutObject(const Piece& piece, Box box, int depth, std::string_view align) {
    const Json json = piece.json;
    const ClassInfo* own = json["class"] ? form_.ClassOf(json["class"], "") : nullptr;
    if (piece.kind == "text") {
      // A label is held at the edge from which it is written. A left-aligned text 200 wide moves
      // its object by -100, onto the left edge of its box.
      box.centre.x += box.size.x * (ShareOf(align) - 0.5f);
      if (align.starts_with("Top")) box.centre.y += box.size.y / 2;
    }
    const std::string_view use = piece.kind == "button" ? "PlateButton"
                                 : piece.kind == "icon" ? "IconButton"
                                                        : json["use"].AsText();
    // Has to run before the components below: it puts the widget's own class into units_, which
    // they write and take out again, and the nested widgets use others_ for themselves.
    const auto children = [&] {
      // Bound before the widget's own class is added, so "field" names a field of a class further
      // out, while the widgets inside can also bind to this one.
      Bind(json["field"], writer_.path());
      if (own) units_.push_back({own, writer_.path(), {}});
      Children(piece, box.size, depth, align);
      Group(form_.GroupOf(json["with"], "pile", 0), {{}, box.size}, depth + 2, align);
      Notice(json["notice"], box.size, depth + 3);
      writer_.CopyAll(json["children"]);
    };
    const auto components = [&] {
      // Filled only here, as the nested widgets have used the same set. Each step below takes out
      // what it understands, and what is left at the end is an error.
      others_.clear();
      for (std::size_t i = 0; i < json.size(); ++i) others_.emplace(json.NameAt(i));
      others_.erase(piece.kind);
      for (const char* known : kOfAll) others_.erase(known);
      for (const char* known : kOfObjects) others_.erase(known);
      Components(piece, box.size, depth, align);
      if (json["back"]) writer_.Sprite(json["back"].AsText(), box.size, depth, form_.ColourOf(json["colour"]));
      const bool isEmpty = piece.isGroup() && piece.pieces.empty();  // else its highest widget tells the depth
      if (json["tap"] && use.empty()) writer_.TapArea(box.size, "", isEmpty ? depth : 0);
      // The widget's own class is still in units_, so its tap may call an operation of that class
      // as well as one further out.
      if (json["tap"]) Tap(json["tap"]);
      if (own) WriteUnit(units_.back(), json);
      if (own) units_.pop_back();
      if (json["upright"]) writer_.Component("UprightPlace", [&] { writer_.CopyMembers(json["upright"]); });
      writer_.CopyAll(json["components"]);
      for (const std::string& other : others_) form_.Fail(json[other], "\"" + other + "\" means nothing here");
    };
    // NameOf runs before the object is entered, so the name is made unique among the objects of
    // the parent.
    writer_.Object({NameOf(piece), box.centre, !json["hidden"].AsBool(), use}, components, children, [&] {
      for (const char* member : {"tag", "scale", "rotation", "layer"})
        if (json[member]) writer_.Member(member, json[member]);
    });
  }

  void Children(const Piece& piece, Size size, int depth, std::string_view align) {
    static const TextStyle kCaption{21, false, "#F0F7FF"}, kSmallCaption{18, false, "#F0F7FF"},
        kCount{18, true, "#F0F7FF"};
    const Json json = piece.json;
    if (piece.isGroup()) {
      Group(piece, {{}, size}, json["back"] ? depth + 1 : depth, align);
    } else if (piece.kind == "button") {
      // The field refers to the label inside the button, while "field" refers to the button
      // itself.
      Bind(json["label"], writer_.PathOf("Label"));
      Caption("Label", json["button"], size - Vec2{20, 10}, size.y < 50 ? kSmallCaption : kCaption, depth + 1);
    } else if (piece.kind == "icon") {
      writer_.Object({"Sign", {}}, [&] { writer_.Sprite(json["icon"].AsText(), {24, 24}, depth + 1); });
    } else if (piece.kind == "gauge") {
      // The track fills the whole size. The coloured bar belongs to the gauge's own object, one
      // depth higher and 3 smaller at each side.
      writer_.Object({"Track", {}}, [&] { writer_.Sprite("bar", size, depth); });
    } else if (piece.kind == "goods") {
      const Vec2 left{20 - size.x / 2, 0};
      writer_.Object({"Icon", left}, [&] { writer_.Sprite(json["goods"].AsText(), {28, 28}, depth + 1); });
      writer_.Object({"Text", {14, 0}}, [&] { writer_.Label({}, {size.x - 52, 24}, kCount, depth + 1); });
    } else if (piece.kind == "tabs") {
      const Box buttons = BesideCaption(json, size, depth);
      for (std::size_t i = 0; i < json["tabs"].size(); ++i) Tab(json, i, buttons, depth);
    } else if (piece.kind == "toggle") {
      const Box button = BesideCaption(json, size, depth);
      for (std::size_t i = 0; i < json["toggle"].size(); ++i) State(json, i, button, depth);
    } else if (piece.kind == "list") {
      View(json, size - Vec2{2 * piece.pad, 2 * piece.pad});
    } else if (piece.kind == "use") {
      Inside(json);
    }
  }

  void Components(const Piece& piece, Size size, int depth, std::string_view align) {
    const Json json = piece.json;
    // With "back" the colour belongs to the plate that PutObject draws, so the widget itself gets
    // none.
    const std::string colour = json["back"] ? "" : form_.ColourOf(json["colour"]);
    if (piece.kind == "text") {
      writer_.Label(json["text"], size, form_.StyleOf(json), depth, align, [&] {
        writer_.Member("manyLines", RealOf(json["lines"], 1) > 1);
        Know({"style", "fontSize", "lines"});
        Others("TextLabel", json);
      });
    } else if (piece.kind == "picture") {
      writer_.Component("TextureView", [&] {
        if (!json["picture"].AsText().empty()) writer_.Member("texture", json["picture"]);
        writer_.Widget(size, depth, colour);
        Others("TextureView", json);
      });
    } else if (piece.kind == "sprite" || piece.kind == "gauge" || piece.kind == "button" || piece.kind == "icon") {
      const bool isGauge = piece.kind == "gauge";
      writer_.Component("AtlasSprite", [&] {
        if (piece.kind == "sprite" || isGauge) writer_.Member("sprite", isGauge ? "white" : json["sprite"].AsText());
        // A button without "accent" gets no sprite here and keeps the one from the template it
        // uses.
        if (json["accent"].AsBool()) writer_.Member("sprite", "button-accent");
        // A "style" in the description is not dropped: Others writes it as a field of the
        // component.
        if (!json["style"]) writer_.Member("style", isGauge ? "Filled" : "Sliced");
        writer_.Widget(isGauge ? size - Vec2{6, 6} : size, isGauge ? depth + 1 : depth,
                       isGauge ? form_.ColourOf(json["gauge"]) : colour);
        Know({"accent", "label"});
        Others("AtlasSprite", json);
      });
    } else if (piece.kind == "goods") {
      writer_.Sprite("bar", size, depth);
      writer_.Component("UIGoodsUnit", [&] {
        writer_.Member("kIconSpr", writer_.PathOf("Icon"));
        writer_.Member("kTextLabel", writer_.PathOf("Text"));
        Others("UIGoodsUnit", json);
      });
    } else if (piece.kind == "tabs" || piece.kind == "toggle") {
      const bool isToggle = piece.kind == "toggle";
      const char* part = isToggle ? "FToggle" : "FTab";
      writer_.Component(part, [&] {
        writer_.List("kBtnList", [&] {
          // The paths must match the names that State and Tab give their objects, counted from 0.
          for (std::size_t i = 0; i < json[piece.kind].size(); ++i)
            writer_.Entry(writer_.PathOf((isToggle ? "State" : "Tab") + std::to_string(i)));
        });
        if (const Json marks = json["notices"]; marks && marks.size() != json[piece.kind].size())
          form_.Fail(marks, "\"notices\" has one mark for each tab: a field's name, or null");
        Know({"caption", "each", "across", "locks", "notices"});
        Others(part, json);
      });
    } else if (piece.kind == "list") {
      List(json, size);
    } else if (piece.kind == "use") {
      Know({"texts", "sprites"});
      // A template's class gets a component only if a remaining member is a field of it. Others
      // takes that member out, so with two classes that have such a field the first gets it.
      for (const ClassInfo* info : form_.UsedOf(json["use"]).classes)
        if (info && std::any_of(others_.begin(), others_.end(), [&](auto& name) { return info->FindField(name); }))
          writer_.Component(info->name, [&] { Others(info->name, json); });
    }
  }

  void Caption(const char* name, Json text, Size size, const TextStyle& style, int depth, bool isOn = true) {
    writer_.Object({name, {}, isOn}, [&] { writer_.Label(text, size, style, depth); });
  }

  // A red mark at the upper right corner. The screen shows it by its field, or {"kind": "FRIEND_LIST"} tells what it
  // looks after.
  void Notice(Json mark, Size size, int depth) {
    if (!mark) return;
    writer_.Object({"Notice", size / 2 - Vec2{10, 6}, false}, [&] {
      writer_.Sprite("frmNotice", {22, 22}, depth);
      if (mark["kind"])
        writer_.Component("NoticeMark", [&] { writer_.CopyMembers(mark); });
      else
        Bind(mark, writer_.path());
    });
  }

  // What tabs and toggles are for stands at their left, and comes and goes with them. The rest is theirs.
  Box BesideCaption(Json json, Size size, int depth) {
    constexpr float kMargin = 4;  // of a plate within its room
    static const TextStyle kStyle{18, false, "#C8D6EC"};
    const Json caption = json["caption"];
    // Without a caption the buttons fill the whole room, whatever size they usually have.
    if (!caption) return {{}, size};
    // What the buttons don't need. In a row of 700 with a usual toggle of 112, the caption has
    // 588, of which 10 stay free before the button.
    const float end = size.x - ScreenForm::ButtonsOf(json).x;
    writer_.Object({"Caption", {-size.x / 2, 0}}, [&] {
      writer_.Label(caption[1] ? caption[std::size_t{0}] : caption, {end - 10, 26}, kStyle, depth + 1, "Left");
    });
    return {{end / 2 + kMargin, 0}, {size.x - end, size.y}};  // the last plate ends with the row
  }

  // A toggle shows the one or the other; the first one is lit.
  void State(Json json, std::size_t index, Box room, int depth) {
    const Vec2 plate = room.size - Vec2{8, 8};
    // Taken before the object of the state is entered, as the tap must reach the component on the
    // toggle itself.
    const std::string toggle = writer_.path();
    const auto components = [&] {
      writer_.Sprite(index == 0 ? "button-accent" : "button", plate, depth, index == 0 ? "" : "#FFFFFFC8");
      writer_.TapArea(room.size);
      writer_.Button(toggle + ":FToggle", "OnClickToggle", static_cast<int>(index));
    };
    // All states stand in the same place, and only the first is switched on. Each tap area passes
    // its own index to OnClickToggle.
    writer_.Object({"State" + std::to_string(index), room.centre, index == 0}, components, [&] {
      Caption("Label", json["toggle"][index], plate - Vec2{16, 8}, {plate.y < 40 ? 16 : 21, false, "#F0F7FF"},
              depth + 1);
    });
  }

  // Its parts have the names by which a tab bar finds them.
  void Tab(Json json, std::size_t index, Box bar, int depth) {
    const Vec2 count = ScreenForm::TabsOf(json), room{bar.size.x / count.x, bar.size.y / count.y},
               plate = room - Vec2{8, 8};
    const auto column = index % static_cast<std::size_t>(count.x), row = index / static_cast<std::size_t>(count.x);
    // Tabs fill the rows from the left and from the top. In a bar of 474 by 108 with 3 columns and
    // 2 rows, tab 4 is in column 1 and row 1 and stands at {0, -27} from the bar's centre.
    const Vec2 at = bar.centre + Vec2{(static_cast<float>(column) + 0.5f) * room.x - bar.size.x / 2,
                                      bar.size.y / 2 - (static_cast<float>(row) + 0.5f) * room.y};
    const bool isSmall = plate.y < 40;
    const int letters = isSmall ? 16 : 21;
    const Vec2 words = plate - Vec2{isSmall ? 8.0f : 16.0f, 8};
    const std::string tabs = writer_.path();
    const auto plates = [&](const char* name, const char* sprite, int above, const char* colour, bool isOn) {
      writer_.Object({name, {}, isOn}, [&] { writer_.Sprite(sprite, plate, depth + above, colour); });
    };
    const auto components = [&] {
      writer_.TapArea(room);
      writer_.Button(tabs + ":FTab", "OnClickTab", static_cast<int>(index));
    };
    writer_.Object({"Tab" + std::to_string(index), at}, components, [&] {
      plates("Spr", "button", 0, "#FFFFFFC8", true);
      // May share its depth with the plain plate, as it starts switched off, just like its label.
      plates("SelSpr", "button-accent", 0, "", false);
      Caption("Label", json["tabs"][index], words, {letters, false, "#B8C8E4"}, depth + 1);
      Caption("SelLabel", json["tabs"][index], words, {letters, false, "#F0F7FF"}, depth + 1, false);
      Notice(json["notices"][index], room, depth + 4);
      if (!json["locks"].AsBool()) return;
      // The lock's plate and sign lie above both labels, and the notice, at four above, stays
      // visible over the lock.
      writer_.Object(
          {"LockSpr", {}, false}, [&] { writer_.Sprite("button", plate, depth + 2, "#0B102070"); },
          [&] {
            writer_.Object({"Sign", plate / 2 - Vec2{14, 12}}, [&] {
              writer_.Sprite("lock", {18, 18}, depth + 3, "#8FA6C8");
            });
          });
    });
  }

  void View(Json json, Size size) {
    const auto components = [&] {
      writer_.Component("Panel", [&] {
        writer_.Member("depth", panelDepth_ + 1);
        writer_.Member("clipping", "SoftClip");
        writer_.Record("baseClip", [&] {
          writer_.Member("centre", Vec2());
          writer_.Member("size", size);
        });
      });
      writer_.Component("ScrollArea", [&] { writer_.Member("axis", json["axis"].AsText("Vertical")); });
      if (const Json room = json["upright"]["size"])
        writer_.Component("UprightPlace", [&] { writer_.Member("size", room); });
    };
    // The cell is one switched-off object that uses the listed template. List refers to it by the
    // path "View/Cell", so these two names must stay the same there.
    writer_.Object({"View", {}}, components, [&] { writer_.Object({"Cell", {}, false, json["list"].AsText()}, {}); });
  }

  void List(Json json, Size size) {
    // The used template's size serves as the cell's. It is negative when the template doesn't tell
    // one, which the check below reports.
    const Vec2 cell = json["cell"] ? VectorOf(json["cell"]) : form_.UsedOf(json["list"]).size;
    const float gap = RealOf(json["gap"], 8);
    if (cell.x <= 0 || cell.y <= 0) form_.Fail(json, "how large is a cell? \"cell\": [680, 90]");
    writer_.TapArea(size, writer_.PathOf("View"));
    writer_.Component("FList", [&] {
      writer_.Member("mPanel", writer_.PathOf("View"));
      writer_.Member("ScrollView", writer_.PathOf("View"));
      writer_.Member("TargetItem", writer_.PathOf("View/Cell"));
      writer_.Member("ItemSize", cell);
      // "gap" may be a list for both directions; a single number counts for both, and 8 when there
      // is none.
      writer_.Member("Padding", json["gap"].kind() == Json::Kind::List ? VectorOf(json["gap"]) : Vec2{gap, gap});
      Know({"cell", "axis"});
      Others("FList", json);
    });
  }

  // What the parts of a used template show: {"texts": {"Name": 2311}, "sprites": {"Icon": ["star", "gold"]}}
  void Inside(Json json) {
    const Json texts = json["texts"], sprites = json["sprites"];
    const auto part = [&](std::string_view name, const TemplateWriter::Part& components) {
      writer_.Record([&] {
        writer_.Member("name", name);
        writer_.List("components", components);
      });
    };
    for (std::size_t i = 0; i < texts.size(); ++i)
      part(texts.NameAt(i), [&] {
        // Text is written literally, while anything else, such as the number 2311, goes through
        // Localized.
        if (texts[i].kind() != Json::Kind::Text) return writer_.Localized(texts[i]);
        writer_.Component("TextLabel", [&] { writer_.Member("text", texts[i]); });
      });
    for (std::size_t i = 0; i < sprites.size(); ++i)
      part(sprites.NameAt(i), [&] {
        writer_.Component("AtlasSprite", [&] {
          // Takes either "star" or ["star", "gold"]; for a list, AsText falls back to the first
          // entry.
          writer_.Member("sprite", sprites[i].AsText(sprites[i][std::size_t{0}].AsText()));
          if (sprites[i][1]) writer_.Member("colour", form_.ColourOf(sprites[i][1]));
        });
      });
  }

  std::string NameOf(const Piece& piece) {
    const Json said = piece.json["name"];
    // An explicit name comes first, then the field, then the kind. A second "text" in the same
    // object becomes "text2", but an explicit name that would have to change is an error, since
    // others may refer to it.
    const std::string name(said ? said.AsText() : piece.json["field"].AsText(piece.kind));
    std::string unique = name;
    for (int number = 2; !paths_.insert(writer_.PathOf(unique)).second; ++number)
      unique = name + std::to_string(number);
    if (said && unique != name) form_.Fail(said, "there are two called " + name);
    return unique;
  }

  // ---- Fields and taps

  // The innermost class that has such a field refers to the object.
  void Bind(Json field, const std::string& path) {
    if (!field) return;
    const std::string name(field.AsText());
    // Searched from the innermost class outwards, so an inner class hides a field of the same name
    // further out.
    for (auto unit = units_.rbegin(); unit != units_.rend(); ++unit) {
      const Field* found = unit->info->FindField(name);
      if (!found) continue;
      unit->fields[name].push_back(path);
      // Only a list may take more than one object. A widget with "times": 3 therefore needs a list
      // field; its paths are kept in the order in which the widgets are written.
      if (found->type->kind != FieldType::Kind::List && unit->fields[name].size() > 1)
        form_.Fail(field, name + " is another widget already");
      return;
    }
    form_.Fail(field, units_.back().info->name + " describes no field " + name);
  }

  void WriteUnit(const Unit& unit, Json json) {
    writer_.Component(unit.info->name, [&] {
      for (const auto& [name, paths] : unit.fields) {
        // FindField can't fail here, because Bind stores only names that it has found.
        if (unit.info->FindField(name)->type->kind != FieldType::Kind::List)
          writer_.Member(name, paths.front());
        else
          writer_.List(name,
                       [&] { std::for_each(paths.begin(), paths.end(), [&](auto& path) { writer_.Entry(path); }); });
      }
      // Members of the description that are plain fields of the class are written along with the
      // references.
      Others(unit.info->name, json);
    });
  }

  // "OnClick_OKBtn", or with an argument: ["OnClick_Tab", 2]. That of a repeated widget may be its number, which counts
  // from 0 ("#") or from 1 ("#1").
  void Tap(Json tap) {
    const std::string_view name = tap.AsText(tap[std::size_t{0}].AsText());
    // As with fields, the innermost class that has the operation gets the tap; unlike them,
    // nothing is noted for later, and the button is written at once.
    const auto unit = std::find_if(units_.rbegin(), units_.rend(),
                                   [&](const Unit& one) { return one.info->operations.contains(name); });
    if (unit == units_.rend())
      form_.Fail(tap, units_.back().info->name + " has no operation " + std::string(name));
    else
      writer_.Button(unit->path + ":" + unit->info->name, name, ArgumentOf(tap[1]));
  }

  int ArgumentOf(Json argument) {
    if (argument.kind() != Json::Kind::Text) return static_cast<int>(argument.AsWhole());
    const bool fromOne = argument.AsText() == "#1";
    // Outside a repeated widget number_ is -1 and neither form is allowed.
    if (number_ < 0 || (!fromOne && argument.AsText() != "#"))
      form_.Fail(argument, "no repeated widget has this number");
    // For the third of "times": 3 the number is 2, so "#" gives 2 and "#1" gives 3.
    return number_ + fromOne;
  }

  void Know(std::initializer_list<const char*> names) {
    for (const char* name : names) others_.erase(name);
  }
  // What the form doesn't know may be a field of the component.
  void Others(std::string_view component, Json json) {
    // The component must be the name of a class that FindSourceClass finds, as its result is used
    // directly.
    const ClassInfo& info = *FindSourceClass(component);
    // Each member is taken out as it is written, so a later component of the same widget can't
    // write it again.
    std::erase_if(others_, [&](const std::string& name) {
      if (!info.FindField(name)) return false;
      writer_.Member(name, json[name]);
      return true;
    });
  }

  ScreenForm form_;
  std::string name_;
  Json root_;
  TemplateWriter writer_;
  // Stays 0 in a slot, which has no panel of its own, so a list there gets depth 1.
  int panelDepth_ = 0;
  int number_ = -1;               // of the repeated widget in work
  std::vector<Unit> units_;       // the innermost last
  std::set<std::string> paths_;   // that are taken
  std::set<std::string> others_;  // members of the widget in work that nobody knew yet
};

bool MakeScreen(const PackSource& source, PackageWriter& package, std::string& error) {
  const std::string prefab = ScreenMaker(source).Make(error);
  if (!error.empty()) error = source.file + ": " + error;
  // Nothing is added to the package after a failure. Otherwise the prefab gets the source's path
  // with the other ending.
  return error.empty() && package.Add(source.PathAs(".prefab"), prefab);
}
REGISTER_CONVERTER(MakeScreen, ".screen")

}  // namespace
