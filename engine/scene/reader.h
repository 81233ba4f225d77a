#pragma once
// Scene and template files.
//
//   <Object name="Board" anchor="top" size="620 120" at="0 -16">
//     <ScoreBoard score_text="Score" rows="Row1 Row2"/>            other objects by path, from the component's own
//     <Object name="Score"><Text size="48"/></Object>
//     <Use template="Kit/Button" name="Cup" text="MSG_CUP" click="OnTap(2)">
//       <Object name="Icon" active="false"/>                       changes the template's own child
//       <Image color="0b7a43"/>                                    and its component, also one of a class that derives from it
//     </Use>
//   </Object>
//
// Attributes of an object: name, tag, layer, active, anchor ("left", "top right", "fill", "fill bottom", or four
// numbers), pivot, size, at, scale, turn. Any other one belongs to the first component that has such a field, or to
// what a template lends: <Object name="Button" lends="text=Label.text icon=Icon/Picture.sprite">. Whose field is set so
// is also shown.
// Handlers are looked for upwards, with or without their class: "OnTap", "ScoreBoard.OnTap", "OnTap(2)".
// A list of records: <SceneList><scenes name="TOP" keep="true"/></SceneList>.
#include <map>
#include <memory>
#include <string>

#include "engine/core/object.h"

namespace pugi { class xml_node; }

namespace engine {

// A parsed file; may be made on any thread.
class SceneFile {
 public:
  static std::shared_ptr<SceneFile> Read(const std::string& path);   // below content/, without the ending; throws
  ~SceneFile();
  const std::vector<std::string>& templates() const { return templates_; }   // that it uses

 private:
  friend class SceneReader;
  SceneFile() = default;
  std::string Line(ptrdiff_t offset) const;
  static void CollectTemplates(const pugi::xml_node& node, std::vector<std::string>& into);
  std::string path_, text_;
  std::vector<std::string> templates_;
  struct Parsed;
  std::unique_ptr<Parsed> parsed_;
};

// What a template lends to those who use it: an attribute's name, and whose field it sets.
struct Lent {
  std::string object, field;
};
using Lends = std::map<std::string, Lent, std::less<>>;

// Makes the file's object, off stage: it gets no callback before it is put somewhere. Faults are logged with file and
// line, and cost only what they stand on.
std::unique_ptr<GameObject> Build(const SceneFile& file, Lends* lends = nullptr);

// Puts a built object under a parent; creation callbacks run inside.
GameObject& Stage(std::unique_ptr<GameObject> object, GameObject& parent);

}  // namespace engine
