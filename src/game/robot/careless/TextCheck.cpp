#include "game/robot/careless/TextCheck.h"

#include "engine/assets/SceneManager.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectMask.h"
#include "engine/ui/ScrollView.h"
#include "game/robot/careless/Surroundings.h"
#include "game/text/SwayText.h"
#include "game/ui/screens/UIScreen.h"
#include "game/ui/widgets/Backdrop.h"
#include "game/ui/widgets/Surface.h"

namespace lumaro {

namespace {

// In units of the canvas. Letters have a soft edge, and those of two lines may touch.
constexpr float kTolerance = 6, kLeastOverlap = 10;
constexpr float kLeastOpacity = 0.1f, kOpaque = 0.9f;
constexpr float kSmallestShare = 0.7f;  // of a word's own size
constexpr float kLeastContrast = 1.6f;  // from 1 for equal brightness to 21 for black on white

Rect Around(const std::vector<Vec2>& points) {
  Vec2 low = points.at(0), high = low;
  for (const Vec2& point : points) {
    low = {std::min(low.x, point.x), std::min(low.y, point.y)};
    high = {std::max(high.x, point.x), std::max(high.y, point.y)};
  }
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}

Rect PlaceOn(const Transform& canvas, const Transform& object) {
  std::vector<Vec2> corners;
  for (const Vec3& corner : static_cast<const RectTransform&>(object).WorldCorners())
    corners.push_back(canvas.InverseTransformPoint(corner).xy());
  return Around(corners);
}

// Returns the rectangle of the letters, without the space around them.
std::optional<Rect> LettersOn(const Transform& canvas, Label& label) {
  MeshBuilder mesh;
  label.PopulateMesh(mesh);
  if (mesh.vertices.empty()) return {};
  std::vector<Vec2> points;
  for (const MeshBuilder::Vertex& vertex : mesh.vertices)
    points.push_back(canvas.InverseTransformPoint(label.Placement()->TransformPoint(vertex.position)).xy());
  return Around(points);
}

// Returns the average colour of a piece. Its shadows, glows and other transparent parts do not count.
std::optional<Color> ColorOf(Graphic& piece) {
  MeshBuilder mesh;
  piece.PopulateMesh(mesh);
  std::erase_if(mesh.vertices, [](const MeshBuilder::Vertex& vertex) { return vertex.color.a < kOpaque; });
  if (mesh.vertices.empty()) return {};
  Color sum{0, 0, 0, 1};
  const float share = 1 / static_cast<float>(mesh.vertices.size());
  for (const MeshBuilder::Vertex& vertex : mesh.vertices)
    sum = {sum.r + share * vertex.color.r, sum.g + share * vertex.color.g, sum.b + share * vertex.color.b, 1};
  return sum;
}

// Returns the colour of the nearest surface behind a text: one around the text, or an earlier sibling.
std::optional<Color> ColorBehind(const Transform& canvas, const Label& label, Vec2 middle) {
  for (const Transform* place = label.Placement(); place != &canvas; place = place->Parent()) {
    for (int index = place->SiblingIndex(); index >= 0; --index) {
      const Transform& behind = index > 0 ? *place->Parent()->Child(index - 1) : *place->Parent();
      auto* surface = behind.Owner()->GetComponent<Surface>();
      if (!surface || !surface->ActiveAndEnabled() || !PlaceOn(canvas, behind).Contains(middle)) continue;
      if (const std::optional<Color> color = ColorOf(*surface)) return color;
    }
  }
  return {};
}

float ContrastOf(Color a, Color b) {
  const auto brightness = [](Color color) {
    return 0.21f * std::pow(color.r, 2.2f) + 0.72f * std::pow(color.g, 2.2f) + 0.07f * std::pow(color.b, 2.2f);
  };
  const auto [dark, bright] = std::minmax({brightness(a), brightness(b)});
  return (bright + 0.05f) / (dark + 0.05f);
}

bool IsFrame(const SceneObject& object) {
  const auto* surface = object.GetComponent<Surface>();
  if (!surface || !surface->ActiveAndEnabled()) return false;
  constexpr Paper kBackgrounds[] = {
      Paper::None, Paper::Ground, Paper::Divider, Paper::Scrim, Paper::Fade, Paper::Dimmer, Paper::SheetFade};
  return std::ranges::find(kBackgrounds, surface->Kind()) == std::end(kBackgrounds);
}

// Whether the object hides what lies behind it.
bool IsPage(const SceneObject& object) {
  return object.GetComponent<UIScreen>() || std::ranges::any_of(object.Transform()->Children(), [](const auto& child) {
           return child->Owner()->template GetComponent<Backdrop>() != nullptr;
         });
}

// Looks at one text after the other, and collects the faults.
class Proofreader {
 public:
  std::vector<std::string> faults;

  void Read(Label& label) {
    const Canvas* ownCanvas = CanvasOf(label);
    if (!ownCanvas || label.Tint().a < kLeastOpacity) return;
    const Transform& canvas = *ownCanvas->RootCanvas()->Placement();
    const std::optional<Rect> letters = LettersOn(canvas, label);
    if (!letters) return;

    const Transform* frame = nullptr;
    const Transform* page = nullptr;
    bool scrollsSideways = false;
    for (const Transform* place = label.Placement(); place && place != &canvas; place = place->Parent()) {
      const SceneObject& object = *place->Owner();
      const auto* group = object.GetComponent<CanvasGroup>();
      if (group && group->Alpha() < kLeastOpacity) return;
      const bool contains = PlaceOn(canvas, *place).Contains(letters->Center());
      if (object.GetComponent<RectMask>() && !contains) return;
      const auto* scroll = object.GetComponent<ScrollView>();
      if (scroll && scroll->horizontal) scrollsSideways = true;
      if (!frame && contains && IsFrame(object)) frame = place;
      if (!page && IsPage(object)) page = place;
    }
    if (frame) CheckIsWithin(label, *letters, PlaceOn(canvas, *frame), "its frame");
    if (!scrollsSideways) {
      const Rect window = PlaceOn(canvas, canvas);  // a list continues above and below the window
      CheckIsWithin(label, *letters, {window.x, letters->y, window.width, letters->height}, "the window");
    }
    const auto* translated = As<SwayText>(&label);
    if (translated && translated->HasLocalisationObject() && label.IsCutOff()) Report(label, "is cut off");
    if (label.BreaksWord()) Report(label, "breaks within a word");
    const float scale = canvas.InverseTransformPoint(label.Placement()->TransformPoint({1, 0, 0})).x -
                        canvas.InverseTransformPoint(label.Placement()->TransformPoint({0, 0, 0})).x;
    // A Japanese text has several lines without any space.
    const bool isOneLine = letters->height < 1.5f * label.Size() * scale;
    const bool isOneWord =
        isOneLine && label.Text().size() > 3 && label.Text().find_first_of(" -") == std::string::npos;
    if (isOneWord && !label.IsCutOff() && letters->width < kSmallestShare * label.PreferredSize().x * scale)
      Report(label, "is too small");

    CheckIsReadable(canvas, label, *letters);

    const Transform* ground = frame ? frame : page;
    for (const Seen& other : seen)
      if (other.ground == ground && DoOverlap(other.letters, *letters))
        Report(label, Concat("lies on '", other.text, "'"));
    seen.push_back({label.Text(), *letters, ground});
  }

 private:
  struct Seen {
    std::string text;
    Rect letters;
    const Transform* ground;  // only texts on the same ground can lie on each other
  };

  void CheckIsWithin(const Label& label, const Rect& letters, const Rect& frame, std::string_view name) {
    const Vec2 below = frame.Min() - letters.Min(), above = letters.Max() - frame.Max();
    if (std::max({below.x, below.y, above.x, above.y}) > kTolerance) Report(label, Concat("leaves ", name));
  }
  void CheckIsReadable(const Transform& canvas, Label& label, const Rect& letters) {
    const std::optional<Color> ink = ColorOf(label), paper = ColorBehind(canvas, label, letters.Center());
    if (ink && paper && ContrastOf(*ink, *paper) < kLeastContrast) Report(label, "can hardly be read");
  }
  static bool DoOverlap(const Rect& a, const Rect& b) {
    return std::min(a.Max().x, b.Max().x) - std::max(a.x, b.x) > kLeastOverlap &&
           std::min(a.Max().y, b.Max().y) - std::max(a.y, b.y) > kLeastOverlap;
  }
  void Report(const Label& label, std::string_view fault) {
    faults.push_back(Concat(Surroundings::PathInScreen(*label.Placement()), ": '", label.Text(), "' ", fault));
  }

  std::vector<Seen> seen;
};

}  // namespace

std::vector<std::string> TextCheck::Faults() {
  Proofreader reader;
  for (Label* label : FindComponents<Label>())
    if (label->ActiveAndEnabled()) reader.Read(*label);
  return reader.faults;
}

}  // namespace lumaro
