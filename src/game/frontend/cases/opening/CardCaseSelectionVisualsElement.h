#pragma once
#include "data/Ptr.h"
#include "engine/tween/Tween.h"
#include "game/ui/UIElement.h"
#include "model/config.fwd.h"
#include "model/noxaudio.fwd.h"

namespace lumaro {

class CurrencyTotalizerElement;
class CardElement;
class CardSpreadSetup;
class CaseOpeningSequenceCaseElement;
class EngineFactory;
class Face;
class OpeningTempo;
class UIButton;

// Cards of one kind, fanned out over the case that they would fill. Where the player has a choice, it is a button.
// Template: Managed/cases/CardOption.
class CardCaseSelectionVisualsElement final : public UIElement {
 public:
  void Setup(config::CardTemplate& kind, int count, OpeningTempo& showTempo);
  CaseOpeningSequenceCaseElement& Case() const { return *caseElement; }  // whoever sets it up also calls ShowCase
  UIButton& Button() const { return *button; }

  Task<> DealCards(Vec3 from, Callback<int> onCardOut);  // told how many of all are out
  void ShowCase();
  void ShowJourneyCase();  // for cards that no case holds
  config::CardTemplate& Card() const { return *card; }
  void ShowChoice(bool offered);
  void HideCount();
  void NotSelected();
  Tween MoveToMiddle();  // with the whole row of options
  // Without a case they fly into the counter, which counts them, or else upwards.
  Task<> FlyIntoCase(Ref<CurrencyTotalizerElement> counter = {});

 private:
  int CardsShown() const { return maxCards < 1 ? cardCount : std::min(maxCards, cardCount); }
  int CountOfFirst(int cardsShown) const;  // what they stand for
  Task<> Fly(int index, Ref<CurrencyTotalizerElement> counter);
  void Play(noxaudio::AudioEvent* sound) const;

  Inject<EngineFactory> engineFactory;
  Inject<EventBus> eventBus;
  Ref<CardElement> cardElementPrefab;
  Ref<CardSpreadSetup> spread;
  Ref<Face> cardCountLabel;
  Ref<CaseOpeningSequenceCaseElement> caseElement;
  Ref<UIButton> button;
  Ref<SceneObject> journeyCase;
  Ref<CanvasGroup> whole, caseGroup, choiceGroup;
  int maxCards = 10;                        // that are seen; below 1: all
  float delayBetweenCardsIntoCase = 0.11f;  // seconds

  Ref<OpeningTempo> tempo;
  Ptr<config::CardTemplate> card;
  int cardCount = 0, cardLandedCount = 0;
  std::vector<Ref<CardElement>> cardElements;

 public:
  using Self = CardCaseSelectionVisualsElement;
  using Authored =
      Fields<UIElement, &Self::cardElementPrefab, &Self::spread, &Self::cardCountLabel, &Self::caseElement,
             &Self::button, &Self::journeyCase, &Self::whole, &Self::caseGroup, &Self::choiceGroup, &Self::maxCards,
             &Self::delayBetweenCardsIntoCase>;
};

}  // namespace lumaro
