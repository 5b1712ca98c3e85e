#pragma once
#include "data/Ptr.h"
#include "engine/tween/Tween.h"
#include "game/ui/UIElement.h"
#include "model/config/boxes.fwd.h"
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

// Cards of one kind, fanned out above the case that they go into. If the player can choose, it is a button. Template:
// Managed/cases/CardOption.
class CardCaseSelectionVisualsElement final : public UIElement {
 public:
  void Setup(config::CardTemplate& kind, int count, OpeningTempo& showTempo);
  CaseOpeningSequenceCaseElement* Case() const {
    return caseElement.get();
  }  // can be null; after its Setup: ShowCase()
  bool HasCase() const;  // whether Case() has been set up
  UIButton& Button() const { return *button; }

  Task<> DealCards(Vec3 from, Callback<int> onCardOut);  // the callback receives how many cards have come out so far
  void ShowCase();
  void ShowJourneyCase();  // for cards that belong to no case
  config::CardTemplate& Card() const { return *card; }
  void ShowChoice(bool offered);
  void HideCount();
  void NotSelected();
  Tween MoveToMiddle();  // moves the whole row of options
  // If there is no case, the cards fly into `counter`, which counts them. Without a counter they fly upwards.
  Task<> FlyIntoCase(Ref<CurrencyTotalizerElement> counter = {});

 private:
  int CardsShown() const { return maxCards < 1 ? cardCount : std::min(maxCards, cardCount); }
  int CountOfFirst(int cardsShown) const;  // how many cards the first `cardsShown` drawn cards represent
  Task<> Fly(int index, Ref<CurrencyTotalizerElement> counter);
  void ReportFlight();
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
  int maxCards = 10;                        // the most cards that are drawn; 0 or less: all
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
