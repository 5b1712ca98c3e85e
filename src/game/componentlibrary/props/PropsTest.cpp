/*
 * Tests the scene components and their helpers on small trees of objects. At makes the objects,
 * FrameLoop::Tick moves the game's time on, and the results are compared with numbers that can be
 * worked out by hand. The clock may already have run in earlier tests, so a check that depends on
 * the total time asks FrameClock for it and does not count its own ticks.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "core/math/Turns.h"
#include "core/storage/Files.h"
#include "engine/assets/SceneManager.h"
#include "engine/input/Fingers.h"
#include "engine/loop/FrameLoop.h"
#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/Shader.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "engine/render/Texture2D.h"
#include "game/componentlibrary/props/BSpline.h"
#include "game/componentlibrary/props/LookAt.h"
#include "game/componentlibrary/props/LowPolyWavesUIElement.h"
#include "game/componentlibrary/props/MeshCombine.h"
#include "game/componentlibrary/props/SceneDressing.h"
#include "game/componentlibrary/props/SceneMotion.h"
#include "game/componentlibrary/props/SmallComponents.h"
#include "game/componentlibrary/props/TransformReparenter.h"

namespace lumaro {

// The place is relative to `parent`, or to the world if there is none.
static SceneObject* At(Vec3 place, std::string name = "thing", Transform* parent = nullptr) {
  SceneObject* object = SceneObject::Create(std::move(name), parent);
  object->Transform()->SetLocalPosition(place);
  return object;
}

// Measures the distance between the two points, so `most` applies to all axes together.
static void ExpectNear(Vec3 is, Vec3 should, float most = 0.001f) {
  EXPECT_LT((is - should).Length(), most)
      << is.x << ", " << is.y << ", " << is.z << " in place of " << should.x << ", " << should.y << ", " << should.z;
}

TEST(LookAt, KeepsAnglesNearZero) {
  // 200 is a turn of -160 degrees, so a limit of 30 leaves -30, which is 330. 350 is just -10 and
  // stays.
  const struct {
    float angle, limit, kept;
  } cases[] = {{350, 30, 350}, {300, 30, 330}, {45, 30, 30}, {200, 30, 330}, {10, 30, 10}};
  for (auto& c : cases) EXPECT_EQ(LookAt::LimitCheck(c.angle, c.limit), c.kept) << c.angle;
}

// The target is far to the right. The head turns a quarter of the way, at 1000 degrees a second. The eyes turn to their
// limit.
TEST(LookAt, TurnsAsFastAndAsFarAsANeckAllows) {
  SceneObject* character = At({});
  SceneObject* skull = At({}, "bn_head", character->Transform());
  SceneObject* eye = At({0, 0, 1}, "bn_l_eye", skull->Transform());
  auto* look = character->AddComponent<LookAt>();
  look->target = At({100, 0, 0})->Transform();
  // Takes the part of an animation, which sets the joints again before each frame. Without it
  // LookAt would take its own last turn for the animation's pose.
  auto frame = [&](float seconds) {
    skull->Transform()->SetLocalRotation({});
    eye->Transform()->SetLocalRotation({});
    FrameLoop::Tick(seconds);
  };
  auto yaw = [](const SceneObject* joint) { return joint->Transform()->Rotation().EulerAngles().y; };
  frame(0.01f);
  // At that speed 0.01 seconds allow 10 degrees, which is less than the head still has to go.
  EXPECT_NEAR(yaw(skull), 10, 0.1f);
  for (int i = 0; i < 50; ++i) frame(0.01f);
  constexpr float kQuarterOfTheWay = 21.6f;  // degrees; less than 22.5, because Lerp does not follow the arc
  EXPECT_NEAR(yaw(skull), kQuarterOfTheWay, 0.1f);
  // The eye may be 35 * 0.25 + 15 = 23.75 degrees away from the head. The target lies further to
  // the side than that.
  EXPECT_NEAR(yaw(eye), kQuarterOfTheWay + 23.75f, 0.3f);

  auto* main = At({0, 0, 9})->AddComponent<Camera>();
  main->isMain = true;
  look->LookAtcamera();
  EXPECT_EQ(look->target, main->Placement());
  // This character has just a right eye at first. LookAtCharacter searches for the left one, so
  // the target has to stay.
  SceneObject* other = At({-100, 0, 0});
  At({}, "bn_r_eye", other->Transform());
  look->LookAtCharacter(*other);
  EXPECT_EQ(look->target, main->Placement()) << "nobody looks at half a face";
  Transform* otherEye = At({}, "bn_l_eye", other->Transform())->Transform();
  look->LookAtCharacter(*other);
  EXPECT_EQ(look->target, otherEye);

  // The weight mixes the turn with the animation's pose. At 0 the pose remains, and `frame` has
  // just set it to no turn.
  look->weight = 0;
  frame(0.01f);
  EXPECT_NEAR(AngleBetween(skull->Transform()->Rotation(), {}), 0, 0.1f);
  look->weight = 1;
  look->target = skull->Transform();  // there is no direction from an object to itself
  // The head still remembers its turn towards the other character. Its speed is limited, so the
  // way back takes several frames.
  for (int i = 0; i < 50; ++i) frame(0.01f);
  EXPECT_NEAR(AngleBetween(skull->Transform()->Rotation(), {}), 0, 0.1f);
}

TEST(BSpline, RunsFromTheFirstObjectToTheLast) {
  BSpline way;
  // Before Setup there are no points, and the curve answers with the origin.
  EXPECT_EQ(way.GetPosition(0.5f), Vec3());
  // The null in the middle must not count as a point, or x would not be 2 at half the way.
  const std::vector<Ref<Transform>> two{At({0, 0, 0})->Transform(), nullptr, At({4, 0, 0})->Transform()};
  way.Setup(two);
  ExpectNear(way.GetPosition(0.5f), {2, 0, 0});
  std::vector<Ref<Transform>> five;
  for (Vec3 place : {Vec3{0, 0, 0}, {1, 2, 0}, {3, 2, 0}, {5, 2, 0}, {6, 0, 0}}) five.push_back(At(place)->Transform());
  for (const Ref<Transform>& each : five) each->SetRotation(Quat::Euler({0, 90, 0}));
  way.Setup(five);
  // A t below 0 gives the start of the curve.
  ExpectNear(way.GetPosition(-1), {0, 0, 0});
  // A curve of degree 2 follows three points at a time. In the middle these are the three at
  // height 2, and since they lie evenly around x = 3, the curve passes through (3, 2, 0).
  ExpectNear(way.GetPosition(0.5f), {3, 2, 0}, 0.01f);
  ExpectNear(way.GetPosition(1), {6, 0, 0}, 0.01f);
  // All points have the same rotation, so the curve must have it everywhere.
  EXPECT_LT(AngleBetween(way.GetRotation(0.7f), Quat::Euler({0, 90, 0})), 0.1f);
}

TEST(SceneMotion, MovesThingsByTheGamesTime) {
  auto* bob = At({0, 5, 0})->AddComponent<BobMotion>();
  auto* growing = At({})->AddComponent<ScaleAnimator>();
  auto* turning = At({})->AddComponent<ConstantRotator>();
  turning->RotationSpeed = {0, 90, 0};
  const Ref<SceneObject> shortLived = At({});
  // The time lies between the first tick, which ends at 0.25 seconds, and the second, which ends
  // at 0.5.
  shortLived->AddComponent<DestroyAfterSeconds>()->Seconds = 0.35f;
  FrameLoop::Tick(0.25f);
  EXPECT_TRUE(shortLived);
  // The length of the scale vector is expected to be 0.5 here, which makes 0.5 / 1.732 = 0.289 on
  // each axis.
  ExpectNear(growing->Placement()->LocalScale(), Vec3{1, 1, 1} * (0.5f / std::sqrt(3.0f)));
  FrameLoop::Tick(0.25f);
  EXPECT_FALSE(shortLived);
  // 90 degrees a second for 0.5 seconds.
  EXPECT_NEAR(turning->Placement()->Rotation().EulerAngles().y, 45, 0.1f);
  // The object swings around its first height of 5. One full swing takes two seconds of the game's
  // total time.
  const float height = 5 + std::sin(3.14159f * static_cast<float>(FrameClock::Current().Time()));
  EXPECT_NEAR(bob->Placement()->Position().y, height, 0.001f);
  for (int i = 0; i < 4; ++i) FrameLoop::Tick(0.25f);
  // The growth has to stop at exactly 1, although the ticks went on after it was reached.
  EXPECT_EQ(growing->Placement()->LocalScale(), (Vec3{1, 1, 1}));
}

TEST(SceneMotion, AFingerGivesMomentumThatFades) {
  auto* rotator = At({})->AddComponent<InputRotator>();
  rotator->MomentumLoss = 5;
  // The finger moves 10 to the right between frames, which builds up the momentum.
  for (float x : {100.0f, 110.0f, 120.0f}) {
    Fingers::Tell(0, /*down=*/true, {x, 50});
    FrameLoop::Tick(0.1f);
  }
  Fingers::Tell(0, /*down=*/false, {120, 50});
  FrameLoop::Tick(0.1f);
  EXPECT_TRUE(rotator->IsRotating());
  // Both angles are read after the finger has gone, so the difference comes from momentum alone.
  const float before = rotator->Placement()->Rotation().EulerAngles().y;
  FrameLoop::Tick(0.1f);
  EXPECT_NEAR(rotator->Placement()->Rotation().EulerAngles().y - before, 5, 0.1f);
  FrameLoop::Tick(1);  // seconds; the momentum has ended by then
  FrameLoop::Tick(0.1f);
  EXPECT_FALSE(rotator->IsRotating());
}

TEST(MeshCombine, FillsAsManyMeshesAsTheirSizeNeeds) {
  SceneObject* scene = At({}, "scene");
  // The stones need a parent of their own, because the new meshes become siblings of `stones`, and
  // the search below starts at `scene`.
  SceneObject* stones = At({}, "stones", scene->Transform());
  const Ref<Material> rock = Material::Create(Shader::Find("UI/Default"));
  rock->SetName("Rock");
  float place = 0;
  for (int count : {40000, 40000, 30000}) {
    const Ref<Mesh> mesh = Mesh::Create("stone");
    // All vertices lie at the origin except number 1. Its height of 0.125 shows below whether the
    // rounding works.
    std::vector<Vec3> vertices(count);
    vertices[1] = {0, 0.125f, 0};
    mesh->SetVertices(vertices);
    mesh->SetTriangles(std::array{0, 1, 2});
    auto* stone = At({place++, 0, 0}, "stone", stones->Transform())->AddComponent<MeshRenderer>();
    stone->GetComponent<MeshHolder>()->SetSharedMesh(mesh);
    stone->SetSharedMaterial(rock);
  }
  MeshCombine::MeshCombiner(*stones, 2, /*decPlaces=*/2);
  // The first part has one stone and the second has two. Those two do not fit into one mesh.
  std::string found;
  for (const MeshHolder* each : scene->GetComponentsInChildren<MeshHolder>())
    if (each->Name() != "stone") found += Concat(each->Name(), ": ", each->SharedMesh()->Vertices().size(), "; ");
  // The numbers start again with each part, so "CombinedMesh-0" comes twice.
  EXPECT_EQ(found, "CombinedMesh-0: 40000; CombinedMesh-0: 40000; CombinedMesh-1: 30000; ");
  // Child 0 is `stones` itself. Children 1 to 3 are the new meshes, and the last of them holds the
  // third stone.
  const auto* last = scene->Transform()->Child(3)->GetComponent<MeshHolder>();
  // The third stone stands at x = 2. 0.125 lies halfway between 0.12 and 0.13, and the even
  // neighbour wins.
  ExpectNear(last->SharedMesh()->Vertices()[1], {2, 0.12f, 0});
}

TEST(LowPolyWaves, FillsTheRectangleThatItIsMadeWith) {
  const Ref<Mesh> mesh = Mesh::Create("waves");
  mesh->SetVertices(std::array{Vec3{0.5f, -0.25f, 1}});
  mesh->SetUv(2, std::array{Vec4{-1, 1, 0, 0}});
  SceneObject* object = At({});
  // The object sleeps while it is filled, so that OnCreated runs when the mesh and the size are
  // there.
  object->SetActive(false);
  auto* waves = object->AddComponent<LowPolyWavesUIElement>();
  waves->mesh = mesh;
  As<RectTransform>(object->Transform())->SetSizeDelta({200, 100});
  object->SetActive(true);
  MeshBuilder built;
  waves->PopulateMesh(built);
  ASSERT_EQ(built.vertices.size(), 1u);
  // 0.5 * 200 = 100 and -0.25 * 100 = -25. The depth is not stretched.
  EXPECT_EQ(built.vertices[0].position, (Vec3{100, -25, 1}));
  // A tint of -1 becomes 0 and a tint of 1 stays 1.
  EXPECT_EQ(built.vertices[0].color, (Color{0, 1, 0, 1}));
}

TEST(StaticParticles, AreOrderedByPriority) {
  std::vector<Ref<StaticParticles>> all;
  // 0 stands for an empty reference here, which has to end up behind all the others.
  for (int priority : {3, 0, 1}) {
    all.emplace_back(priority ? At({})->AddComponent<StaticParticles>() : nullptr);
    if (priority) all.back()->priority = priority;
  }
  std::ranges::sort(all, PriorityCompare());
  EXPECT_EQ(all[0]->priority, 1);
  EXPECT_EQ(all[1]->priority, 3);
  EXPECT_FALSE(all[2]);
}

TEST(SmallComponents, ThePictureRunsOnWithoutEnd) {
  auto* image = At({})->AddComponent<RawImage>();
  auto* animator = image->Owner()->AddComponent<UvAnimator>();
  animator->uSpeed = 0.5f;
  animator->vSpeed = -4;
  FrameLoop::Tick(0.3f);
  EXPECT_NEAR(image->UvRect().x, 0.15f, 0.001f);
  // 0.3 * -4 = -1.2, and the next whole number below is -2, so 0.8 is left.
  EXPECT_NEAR(image->UvRect().y, 0.8f, 0.001f) << "more than one turn in a frame";
  EXPECT_EQ(image->UvRect().width, 1);
}

TEST(SmallComponents, TellWhenTheirObjectGoes) {
  auto* notify = At({})->AddComponent<OnDestroyNotify>();
  // The callbacks capture nothing, so they need a static counter. A call of the removed one would
  // show up as 100 more.
  static Static<int> calls;
  const Callback<> counted([] { ++*calls; }), removed([] { *calls += 100; });
  notify->AddOnDestroyCallback(counted);
  notify->AddOnDestroyCallback(removed);
  notify->RemoveOnDestroyCallback(removed);
  DestroyImmediate(notify->Owner());
  EXPECT_EQ(*calls, 1);
}

TEST(SmallComponents, AScreenshotIsAsLargeAsAskedFor) {
  const std::string file = testing::TempDir() + "scene.png";
  // A picture from an earlier run would hide that no new one was written.
  std::filesystem::remove(file);
  ScreenshotTakerUtils::TakeScreenshot(*At({})->AddComponent<Camera>(), file, 20, 10, 3, /*isTransparent=*/false);
  const Ref<Texture2D> picture = Texture2D::Create(1, 1);
  ASSERT_TRUE(picture->Load(*ReadFile(file)));
  // The size is multiplied by the third number: 20 * 3 = 60 and 10 * 3 = 30.
  EXPECT_EQ(picture->Width(), 60);
  EXPECT_EQ(picture->Height(), 30);
  // The highest byte of a pixel is its alpha. A picture that is not transparent needs 255 there.
  EXPECT_EQ(picture->Pixels()[0] >> 24, 255u);
}

TEST(PlatformSpecificEnv, ShowsWhatItsPhoneHas) {
  using enum PlatformSpecificEnv::PlatformSpecifier;
  for (auto platform : {iOS, Android}) {
    SceneObject *apple = At({}), *robot = At({}), *scene = At({});
    // The lists are filled while the object is inactive, so they are complete when the component
    // starts.
    scene->SetActive(false);
    auto* env = scene->AddComponent<PlatformSpecificEnv>();
    env->editorPreviewPlatform = platform;
    // The null entry checks that gaps in a list are skipped.
    env->iosOnly = {apple, nullptr};
    env->AndroidOnly = {robot};
    scene->SetActive(true);
    EXPECT_EQ(apple->ActiveSelf(), platform == iOS);
    EXPECT_EQ(robot->ActiveSelf(), platform == Android);
  }
}

TEST(MarkAsPermanent, OutlivesTheScene) {
  const Ref<SceneObject> kept = At({});
  kept->AddComponent<MarkAsPermanent>();
  SceneManager::LoadScene("Another");
  // A few frames give the change of scene time to take effect.
  for (int i = 0; i < 3; ++i) FrameLoop::Tick(0.1f);
  EXPECT_TRUE(kept);
}

TEST(SmallComponents, ASkinFindsItsBonesByName) {
  SceneObject* skeleton = At({}, "root");
  Transform* arm = At({}, "arm", skeleton->Transform())->Transform();
  auto* skin = At({})->AddComponent<SkinnedMeshRenderer>();
  skin->blendShapeWeights = {7};
  // Both old bones lie outside the skeleton. "arm" has a namesake in it and is replaced, while
  // "tail" has none and becomes null.
  skin->bones = {At({}, "arm")->Transform(), At({}, "tail")->Transform()};
  SkinnedMeshCombiner::Combine(*skin, skeleton->Transform());
  EXPECT_EQ(skin->rootBone, skeleton->Transform());
  EXPECT_EQ(skin->bones[0], arm);
  EXPECT_FALSE(skin->bones[1]);
  EXPECT_EQ(skin->blendShapeWeights[0], 7);
}

TEST(TransformReparenter, GivesTheObjectBackAsItWas) {
  SceneObject* list = At({1, 0, 0});
  SceneObject* rows[] = {
      At({}, "a", list->Transform()), At({0, 2, 0}, "b", list->Transform()), At({}, "c", list->Transform())};
  SceneObject* stage = At({5, 5, 5});
  TransformReparenter lent(rows[1]->Transform(), stage->Transform());
  // The row stays where it was in the world: 1 from the list and 2 from its own place.
  ExpectNear(rows[1]->Transform()->Position(), {1, 2, 0});
  // The new parent changes while the row is lent. Return has to bring back the stored local values
  // all the same.
  stage->Transform()->SetLocalScale({3, 3, 3});
  lent.Return();
  EXPECT_EQ(rows[1]->Transform()->SiblingIndex(), 1);
  EXPECT_EQ(rows[1]->Transform()->LocalPosition(), (Vec3{0, 2, 0}));
  EXPECT_EQ(rows[1]->Transform()->LocalScale(), (Vec3{1, 1, 1}));
  lent.Reparent(rows[1]->Transform(), stage->Transform());
  // The row hangs below `stage` at this moment, so it outlives its list. Return then finds no old
  // parent and leaves the row where it is.
  DestroyImmediate(list);
  lent.Return();
  EXPECT_EQ(rows[1]->Transform()->Parent(), stage->Transform());
}

}  // namespace lumaro
