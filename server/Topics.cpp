#include "Topics.h"

#include "Secrets.h"
#include "data/ProtoOutput.h"
#include "model/common.notification.commands.h"
#include "model/vantor.commands/session.h"
#include "model/vantor.notifications.h"

namespace lumaro::server {

using namespace common::notification::model;

static constexpr std::size_t kLongestHistory = 200;
static constexpr std::size_t kMostTokens = 10;
static constexpr std::size_t kLongestToken = 4096;  // bytes

Topics::Topics(Sessions& sessions, Ref<IClock> clock, Push push)
    : BatchService(notifying::RpcType_info), sessions(sessions), clock(std::move(clock)), push(std::move(push)) {
  using notifying::RpcType;
  On(RpcType::Subscribe, &Topics::Subscribe);
  On(RpcType::Unsubscribe, &Topics::Unsubscribe);
  On(RpcType::Poll, &Topics::Poll);
  On(RpcType::SendNotification, &Topics::Send);
  On(RpcType::SetPlatformNotificationPrefs, &Topics::SetPrefs);
  On(RpcType::GetPlatformNotificationPrefs, &Topics::GetPrefs);
  On(RpcType::RegisterPlatformToken, &Topics::RegisterToken);
  On(RpcType::SendPlatformNotification, &Topics::Accept<notifying::SendPlatformNotification>);
}

// A stranger who asks and withdraws many times must not push all other notifications out of a player's history.
static bool Replaces(const Notification& notification, const Notification& earlier) {
  using FriendState = vantor::notifications::UpdateFriendState_Notification;
  const auto *state = As<const FriendState>(&notification), *earlierState = As<const FriendState>(&earlier);
  return state && earlierState && state->friendClide == earlierState->friendClide &&
         state->statusType == earlierState->statusType;
}

void Topics::Publish(const std::string& topicId, const Ptr<Notification>& notification) {
  if (notification->id.empty()) notification->id = RandomText(8);
  notification->set_timestamp(clock->Now());
  auto frame = New<NotificationFrame>();
  frame->serverId = notification->id;
  frame->notification = notification;
  Frames& history = histories[topicId];
  for (std::size_t i = history.size(); i-- > 0;)
    if (Replaces(*notification, *history[i].notification)) history.RemoveAt(i);
  history.Add(frame);
  if (history.size() > kLongestHistory) history.RemoveAt(0);

  auto news = New<TopicNotifications>();
  news->topicId = topicId;
  news->notificationFrames.Add(frame);
  for (const auto& [ticket, session] : sessions.All())
    if (session.topics.contains(topicId)) push(session.connection, ToBytes(*news));
}

void Topics::PublishAfter(Batch& batch, const std::string& topicId, Ptr<Notification> notification) {
  batch.afterwards.push_back([this, topicId, notification] { Publish(topicId, notification); });
}

// Returns the latest ones if there are too many.
Topics::Frames Topics::Between(const std::string& topicId, DateTime from, DateTime until, std::size_t most) const {
  Frames found;
  if (const auto history = histories.find(topicId); history != histories.end())
    for (NotificationFrame& frame : history->second)
      if (frame.notification->timestamp() >= from && frame.notification->timestamp() <= until) found.Add(&frame);
  while (found.size() > most) found.RemoveAt(0);
  return found;
}

void Topics::CheckAccess(const std::string& topicId, const Batch& batch) {
  if (topicId.starts_with(kOwnTopic) && topicId != TopicOf(batch.player.clide))
    throw Refusal(Refusal::Forbidden, "That is another player's topic");
}

Ptr<notifying::SubscribeResp> Topics::Subscribe(const notifying::SubscribeReq& request, Batch& batch) {
  CheckAccess(request.topicId, batch);
  batch.afterwards.push_back([&topics = batch.session.topics, id = request.topicId] { topics.insert(id); });
  auto answer = New<notifying::SubscribeResp>();
  answer->set_historyUntil(clock->Now());
  answer->notificationFrames = Between(request.topicId, request.historyFrom(), clock->Now(), request.maxHistorySize);
  return answer;
}

void Topics::Unsubscribe(const notifying::Unsubscribe& request, Batch& batch) {
  batch.afterwards.push_back([&topics = batch.session.topics, id = request.topicId] { topics.erase(id); });
}

Ptr<notifying::PollResp> Topics::Poll(const notifying::PollReq& request, Batch& batch) {
  auto answer = New<notifying::PollResp>();
  for (const TopicPoll& poll : request.topics) {
    CheckAccess(poll.topicId, batch);
    auto polled = New<TopicNotifications>();
    polled->topicId = poll.topicId;
    polled->notificationFrames = Between(poll.topicId, poll.from(), poll.until(), poll.fetchSize);
    answer->notifications.Add(polled);
  }
  return answer;
}

void Topics::Send(const notifying::SendNotification& request, Batch& batch) {
  CheckAccess(request.topicId, batch);
  if (request.topicId.starts_with(kRoomTopic))
    throw Refusal(Refusal::Forbidden, "Only the server publishes on a room's topic");
  if (!request.notification) throw Refusal(Refusal::BadRequest, "There is nothing to send");
  PublishAfter(batch, request.topicId, request.notification);
}

void Topics::RegisterToken(const notifying::RegisterPlatformToken& request, Batch& batch) {
  if (request.deviceToken.empty() || request.deviceToken.size() > kLongestToken)
    throw Refusal(Refusal::BadRequest, "That is no push token");
  std::vector<std::string>& tokens = batch.player.pushTokens;
  std::erase(tokens, request.deviceToken);
  tokens.push_back(request.deviceToken);
  if (tokens.size() > kMostTokens) tokens.erase(tokens.begin());
}

// The two records have the same encoding.
void Topics::SetPrefs(const notifying::SetPlatformNotificationPreferences& request, Batch& batch) {
  batch.player.notificationPrefs = ToBytes(request);
}

Ptr<ProtoItem> Topics::GetPrefs(const notifying::GetPlatformNotificationPreferencesReq&, Batch& batch) {
  return FromBytes<notifying::GetPlatformNotificationPreferencesResp>(batch.player.notificationPrefs);
}

}  // namespace lumaro::server
