#include "game/services/notifications/NotificationCommands.h"

#include "engine/app/PlatformServices.h"
#include "game/services/notifications/NotificationTopic.h"
#include "net/hub/RpcServices.h"

namespace lumaro::notifications {

static void Warn(const net::RpcError& error, const std::string& what) {
  Log::From(kNotificationsChannel).Warn(ErrorCode{error.code}, what + error.message);
}

static std::string OwnClide(const net::IRpcService& service, const char* doing) {
  const net::Authentication* authentication = service.Parent().Authentication();
  if (!authentication || authentication->Clide().empty())
    throw InvalidOperationError(Concat("Authenticate first before ", doing, " to a topic"));
  return authentication->Clide();
}

// ---- Topics

void SubscribeCommand::PopulateRequest(SubscribeReq& request) {
  request.clide = OwnClide(*Service, "subscribing");
  request.topicId = topic->Id;
  request.maxHistorySize = topic->History.MaxSize;
  request.set_historyFrom(historyFrom);
  topic->OnBeforeSubscribe(historyFrom);
}

void SubscribeCommand::HandleResponse(Ptr<SubscribeResp> answer) {
  if (!answer) answer = New<SubscribeResp>();
  Logger::InfoCh(
      kNotificationsChannel, "topic subscription recieved", TopicInLog(topic->Id), answer->notificationFrames.size());
  topic->Subscribed(answer->notificationFrames, answer->historyUntil());
}

void SubscribeCommand::HandleError(const net::RpcError& error) {
  Warn(error, Concat("SubscribeCommand failed. Topic Id: ", TopicInLog(topic->Id), ", Error "));
  topic->OnSubsribeFailure();
}

void SubscribeCommand::HandleCancelled() { topic->OnSubsribeFailure(); }

void UnsubscribeCommand::PopulateRequest(Unsubscribe& request) {
  request.clide = OwnClide(*Service, "unsubscribing");
  request.topicId = topicId;
}

void UnsubscribeCommand::HandleError(const net::RpcError& error) {
  Warn(error, Concat("UnsubscribeCommand failed. Topic Id: ", TopicInLog(topicId), ", Error "));
}

void SendNotificationCommand::PopulateRequest(SendNotification& request) {
  Logger::InfoCh(kNotificationsChannel, "sending notification", TopicInLog(topicId), notification->id);
  request.topicId = topicId;
  request.notification = notification;
}

void SendNotificationCommand::HandleError(const net::RpcError& error) {
  Warn(error, "SendNotificationCommand failed: ");
}

Ptr<TopicPoll> MakeTopicPoll(std::string topicId, DateTime from, DateTime until, int fetchSize) {
  auto poll = New<TopicPoll>();
  poll->topicId = std::move(topicId);
  poll->set_from(from);
  poll->set_until(until);
  poll->fetchSize = fetchSize;
  return poll;
}

static void LogPoll(const TopicPoll& poll) {
  Logger::InfoCh(kNotificationsChannel, TopicInLog(poll.topicId), "From", poll.from().ToString(), "until",
                 poll.until().ToString());
}

void PollNotificationsCommand::PopulateRequest(PollReq& request) {
  Logger::InfoCh(kNotificationsChannel, "polling notifications");
  for (const TopicPoll& poll : topicPolls) LogPoll(poll);
  request.topics = topicPolls;
}

void PollNotificationsCommand::HandleResponse(Ptr<PollResp> answer) {
  if (!answer) answer = New<PollResp>();
  for (const TopicNotifications& polled : answer->notifications)
    Logger::InfoCh(
        kNotificationsChannel, "polled notifications", TopicInLog(polled.topicId), polled.notificationFrames.size());
  callback(answer->notifications);
}

void PollTopicCommand::PopulateRequest(PollReq& request) {
  Logger::InfoCh(kNotificationsChannel, "fetching notifications");
  LogPoll(*poll);
  request.topics.Add(poll);
}

void PollTopicCommand::HandleResponse(Ptr<PollResp> answer) {
  if (!answer) return;
  for (const TopicNotifications& polled : answer->notifications) callback(polled);
}

// ---- Push notifications for phones

void RegisterPlatformTokenCommand::PopulateRequest(RegisterPlatformToken& request) {
  Logger::InfoCh(kNotificationsChannel, "sending token");
  request.deviceToken = deviceToken;
  const DeviceKind device = PlatformServices::Current().device;
  if (device == DeviceKind::Android) request.messageType = PlatformMessageType::GCM;
  if (device == DeviceKind::iOS) request.messageType = PlatformMessageType::APNS;
  if (const net::Authentication* authentication = Service->Parent().Authentication())
    request.vorla = authentication->Vorla();
}

void RegisterPlatformTokenCommand::HandleError(const net::RpcError& error) {
  Warn(error, "registering platform token failed: ");
}

void SendPlatformNotificationCommand::PopulateRequest(SendPlatformNotification& request) {
  Logger::InfoCh(kNotificationsChannel, "sending notification", templateId);
  request.clide = clide;
  request.notificationTemplate_id = templateId;
  request.replace = replacements;
}

void SendPlatformNotificationCommand::HandleError(const net::RpcError& error) {
  Warn(error, "SendPlatformNotificationCommand failed: ");
}

void GetPlatformNotificationPrefsCommand::HandleResponse(Ptr<GetPlatformNotificationPreferencesResp> answer) {
  if (answer && answer->preferences) prefs = answer->preferences;
}

void GetPlatformNotificationPrefsCommand::HandleError(const net::RpcError& error) {
  Warn(error, "GetPlatformNotificationPrefsCommand failed: ");
}

void SetPlatformNotificationPrefsCommand::HandleError(const net::RpcError& error) {
  Warn(error, "SetPlatformNotificationPrefsCommand failed: ");
}

}  // namespace lumaro::notifications
