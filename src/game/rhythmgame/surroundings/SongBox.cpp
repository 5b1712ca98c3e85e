/*
 * Draws the moving paper scene behind a song. A new beatmap selects the cover, whose sheets are
 * drawn once into a texture; a second pass then colours that texture whenever the stage light
 * changes. Game events and the visual intensity alter the light, and OnUpdate advances it,
 * recolours the sheets, announces new papers and moves the figures. Song data and the start of the
 * component may come in either order, so the methods that show something check what exists and are
 * called from both sides.
 */
#include "game/rhythmgame/surroundings/SongBox.h"

#include "art/Covers.h"
#include "art/SongArt.h"
#include "core/time/FrameClock.h"
#include "engine/render/Graphics.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshBuilder.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/Screen.h"
#include "engine/render/Shader.h"
#include "game/graphics/VantorFeatureScaling.h"
#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/hud/RhythmGameHUDUtils.h"
#include "game/rhythmgame/music/BeatmapPlayer.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/scoring/ScoreInteractionResult.h"
#include "game/rhythmgame/surroundings/SongFigures.h"
#include "game/rhythmgame/visuals/StagePapersChangedEvent.h"
#include "logic/beatmaps/InteractionDataExtensions.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"
#include "model/config/songs.h"

namespace lumaro {

static const PropertyId kPicture = Property("_MainTex"), kTones = Property("_Tones"), kShadow = Property("_Shadow"),
                        kRays = Property("_Rays"), kLamp = Property("_Lamp"), kShift = Property("_Shift");

void SongBox::OnInjected() {
  // These listeners are notified at once, possibly before OnStarted has made the mesh, the
  // material and the figures. ShowFigures and ShowLight return early in that case, and OnStarted
  // calls them again.
  if (visualIntensity) visualIntensity->AddChangeListener(this, /*notifyImmediately=*/true);
  if (dataChange) dataChange->AddChangeListener(this, /*notifyImmediately=*/true);
  if (!eventBus) return;
  eventBus->AddListener<ScoreRecordedEvent>(this, &SongBox::OnScoreRecorded);
  eventBus->AddListener<GameControllerStateChangedEvent>(this, &SongBox::OnStateChanged);
}

void SongBox::OnStarted() {
  // A grid that fills the camera's view. The sheets move against each other because its corners do.
  constexpr int kAcross = 10, kUp = 16;
  MeshBuilder grid;
  for (int y = 0; y <= kUp; ++y)
    for (int x = 0; x <= kAcross; ++x) {
      const Vec2 at{static_cast<float>(x) / kAcross, static_cast<float>(y) / kUp};
      // Corners are numbered row by row, so the one directly above is kAcross + 1 further on. The
      // first cell has the triangles 0, 11, 12 and 12, 1, 0. They may name corners that the loop
      // adds later.
      const int corner = grid.AddVertex(Vec3{at.x * 2 - 1, at.y * 2 - 1, 0}, {}, at);
      // The last column and the top row close the cells before them and start none of their own.
      if (x == kAcross || y == kUp) continue;
      grid.AddTriangle(corner, corner + kAcross + 1, corner + kAcross + 2);
      grid.AddTriangle(corner + kAcross + 2, corner + 1, corner);
    }
  Ref<Mesh> view = Mesh::Create("SongBox");
  grid.Fill(*view);
  GetComponent<MeshHolder>()->SetSharedMesh(view);
  GetComponent<MeshRenderer>()->SetSharedMaterial(Material::Create(Shader::Find("Lumaro/Backdrop")));

  for (Ref<SongFigures>& pair : figures) {
    SceneObject* beside = SceneObject::Create("Figures", Placement());
    beside->layer = Owner()->layer;
    pair = beside->AddComponent<SongFigures>();
  }
  ShowFigures();
  ShowLight();
}

void SongBox::RhythmGameDataChanged(TrackSplineData*, TrackSplineBeatmapData*, BeatmapInstance* beatmap) {
  if (!beatmap || !beatmap->SongTemplate()) return;
  // Finds the latest start beat of all notes, in any order: starts at 4, 12 and 9 give 12.
  // OnUpdate ends the light show from that beat on. For a beatmap without notes it stays 0, which
  // switches that check off.
  lastChord = 0;
  for (const auto& note : beatmap->InteractionData()) lastChord = std::max(lastChord, logic::GetStartBeatIndex(*note));
  const Papers& papers = PapersOf(beatmap->SongBaseColor());
  ShowPapers(papers);
  ShowSong(CoverOfSong(static_cast<int>(beatmap->SongTemplate()->id), papers));
}

void SongBox::ShowSong(const LightBox& newCover) {
  cover = newCover;
  // Without a usable fraction in the configuration, circleHeight keeps its previous value.
  const bool isKnown =
      gameConfig && gameConfig->TopOfFunnelConfig &&
      gameConfig->TopOfFunnelConfig->HUDCircleCenterYScreenHeightFraction > 0;
  if (isKnown) circleHeight = RhythmGameHUDUtils::GetCircleCenterYScreenHeightFraction(*gameConfig);
  // The size of the screen has not changed, so DrawSheetsIfNeeded would keep the old song's sheets
  // if they were not dropped here.
  sheets = nullptr;
  light.ShowSong(*cover->papers);
  ShowFigures();
  ShowLight();
}

void SongBox::VisualIntensityChanged(int intensityLevel, bool instant) {
  // Levels outside the range of the light are limited to its ends, so a level of -1 counts as 0.
  light.ShowSteps(std::clamp(static_cast<float>(intensityLevel), 0.0f, StageLight::kMostSteps), instant);
}

void SongBox::OnScoreRecorded(const ScoreRecordedEvent& event) {
  if (event.ScoreType == config::ScoreType::Miss) light.Miss();
  else light.Hit();
}

void SongBox::OnStateChanged(const GameControllerStateChangedEvent& event) {
  using State = GameController::StateType;
  if (event.NewState == State::SongCompleteWaitingForResults) isOver = true;
  if (event.NewState != State::TutorialPopups) return;  // the first state of each attempt, behind the loading screen
  // A retry keeps the same beatmap, so the light and the figures must be put back to their start
  // here and not in RhythmGameDataChanged.
  isOver = false;
  if (cover) light.ShowSong(*cover->papers);
  for (const Ref<SongFigures>& pair : figures)
    if (pair) pair->Fold();
}

// Checking the first figure is enough, because OnStarted fills the whole array before it calls
// this. The index is cast to the role, so the size of the array and the order of the roles must
// match.
void SongBox::ShowFigures() {
  if (cover && figures[0])
    for (std::size_t role = 0; role < figures.size(); ++role)
      figures[role]->ShowSong(*cover, circleHeight, static_cast<SongFigures::Role>(role));
}

void SongBox::DrawSheetsIfNeeded() {
  // Half of the resolution is enough for soft shapes.
  const int width = std::max(Screen::Width() / 2, 1), height = std::max(Screen::Height() / 2, 1);
  // Draws again after a change of screen size or when the texture has lost its contents. A screen
  // of 1080 by 1920 gives sheets of 540 by 960.
  if (sheets && sheets->Width() == width && sheets->Height() == height && !sheets->ContentsLost()) return;
  const float aspect = static_cast<float>(width) / static_cast<float>(height);
  sheets = DrawSheets(BoxOfSong(*cover, circleHeight, aspect), width, height);
  light.ShowWidth(aspect);
  lit = RenderTexture::Create(width, height);
  lighting = Material::Create(Shader::Find("Lumaro/Lit Sheets"));
  // Forgetting the shown colours lets ShowLight fill the new lit texture even if the light itself
  // has not changed.
  shownLight = {};
  ValueSet& values = GetComponent<MeshRenderer>()->SharedMaterial()->values;
  values.Set(kPicture, Ref<Texture>(lit));
  values.Set(kLamp, Vec4{0.5f, circleHeight, aspect, 0});
}

// Colours the sheets with the current light. The comparison with the last colours saves the full
// copy in frames where nothing changed.
void SongBox::ShowLight() {
  if (!cover || !GetComponent<MeshRenderer>()->SharedMaterial()) return;
  // Must come before the comparison below, since it creates the lighting material and may clear
  // shownLight.
  DrawSheetsIfNeeded();
  std::array<Vec4, 10> next;  // eight tones and two rays
  auto add = [&, i = std::size_t{0}](Color color) mutable { next[i++] = {color.r, color.g, color.b, 0}; };
  // The eight entries use tones 0 to 6, and the last two share tone 6. The rays follow at
  // positions 8 and 9, which is how the lists are split below.
  for (int sheet = 0; sheet < 8; ++sheet) add(light.Tone(std::min(sheet, 6)));
  for (int set = 0; set < 2; ++set) add(light.Ray(set));
  auto isSame = [](Vec4 a, Vec4 b) { return a.x == b.x && a.y == b.y && a.z == b.z; };
  if (std::ranges::equal(next, shownLight, isSame)) return;
  shownLight = next;
  ValueSet& values = lighting->values;
  values.List(kTones).assign(next.begin(), next.begin() + 8);
  values.List(kRays).assign(next.begin() + 8, next.end());
  // The shadow is the first tone at 65 percent, so a red of 0.8 becomes 0.52.
  values.Set(kShadow, Vec4{next[0].x * 0.65f, next[0].y * 0.65f, next[0].z * 0.65f, 0});
  Graphics::Copy(sheets, lit, lighting);
}

void SongBox::TellPapers() {
  const Papers papers = light.ShownPapers();
  // Runs in every update, so it goes on only when the sheets of the papers differ from those last
  // announced.
  if (!eventBus || papers.sheets == shownPapers.sheets) return;
  shownPapers = papers;
  ShowLanes(papers[0], papers[2]);
  eventBus->Fire(StagePapersChangedEvent{papers, light.Chorus()});
}

double SongBox::Beat() const { return beatmapPlayer ? beatmapPlayer->SongTimeInBeats() : 0; }

void SongBox::OnUpdate() {
  if (!cover) return;
  const float passed = FrameClock::Current().DeltaTime();
  const bool moves = !featureScaling || featureScaling->WhizzbangsEnabled();
  const float secondsOfBeat = beatmapPlayer ? beatmapPlayer->BeatIndexToSeconds() : 0;
  const double beat = Beat();
  // Seconds since the last full beat: at beat 12.25 with 0.5 seconds per beat this is 0.125.
  // Without a tempo it is 1.
  const float sinceBeat = secondsOfBeat > 0 ? static_cast<float>(beat - std::floor(beat)) * secondsOfBeat : 1;
  // The finish starts at the last chord or when the song is complete, whichever comes first.
  if (isOver || (lastChord > 0 && beat >= lastChord)) light.Finish();
  else light.GoOn();
  light.Advance(passed, sinceBeat);
  // Comes after Advance, so time still passes for the light when motion is switched off. The
  // figures then get beat 0 and the sway is 0.
  if (!moves) light.StandStill();
  ShowLight();
  TellPapers();
  for (const Ref<SongFigures>& pair : figures)
    if (pair) pair->Move(light, passed, moves ? beat : 0);
  // One full swing takes eight beats: 1 at beat 2, 0 at beat 4 and -1 at beat 6. The remainder is
  // taken in double precision before the cast, so the swing stays smooth late in a song.
  const float sway = moves ? std::sin(static_cast<float>(std::fmod(beat / 8, 1.0)) * 6.2831853f) : 0;
  const float strength = light.Excitement();
  // The first value rests at 0.03 and grows with the pulse, up to 0.065 when pulse and strength
  // are both 1. The second swings around 0 by at most 0.012 times the strength.
  GetComponent<MeshRenderer>()->SharedMaterial()->values.Set(
      kShift, Vec4{0.03f + 0.035f * light.Pulse() * strength, 0.012f * sway * strength, 0, 0});
}

}  // namespace lumaro
