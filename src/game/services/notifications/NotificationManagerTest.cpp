#include "game/services/notifications/NotificationManager.h"

#include "core/testing/TemporaryFiles.h"
#include "data/ProtoInput.h"
#include "data/ProtoOutput.h"
#include "game/services/notifications/NotificationCommands.h"
#include "game/services/notifications/NotificationService.h"
#include "net/testing/Wire.h"

namespace lumaro {

namespace {

using common::notification::model::SystemMessage;
using namespace notifications;

// The name of a notification is the second in which it was sent, counted from the start of the test.
class Topics : public net::HubOnWire {
 protected:
  void Listen(NotificationConfiguration configuration = {}) {
    MakeHub();
    hub->Register(service);
    Connect({Here()});
    manager = New<NotificationManager>(hub, configuration, service, clock);
    manager->Start();
    topic = manager->AddTopic("news", At(-60), /*maxHistorySize=*/3);
    topic->OnReceived<SystemMessage>(
        {diary.get(), [this](NotificationPeriod period, const Ptr<SystemMessage>& message) {
           diary->Add(Concat(message->id, " ", EnumName(period)));
         }});
  }

  net::NetworkResponse Serve(const net::NetworkRequest& call) override {
    const auto batch = FromBytes<net::BatchRequest>(call.payload);
    const rpc::Request& request = batch->requests[0];
    auto answer = New<net::BatchResponse>();
    answer->responses.Add(New<rpc::Response>());
    answer->responses[0].id = request.id;
    if (request.rpcType == int(RpcType::Poll)) {
      asked.push_back(FromBytes<PollReq>(*request.body)->topics[0].from());
      auto polled = New<PollResp>();
      polled->notifications.Add(News(history));
      answer->responses[0].body = ToBytes(*polled);
    } else {
      asked.push_back(FromBytes<SubscribeReq>(*request.body)->historyFrom());
      auto subscribed = New<SubscribeResp>();
      subscribed->set_historyUntil(start);
      subscribed->notificationFrames = News(history)->notificationFrames;
      answer->responses[0].body = ToBytes(*subscribed);
    }
    return net::ScriptedGateway::Answer(ToBytes(*answer));
  }

  Ptr<TopicNotifications> News(const std::vector<int>& seconds, const char* topicId = "news") const {
    auto news = New<TopicNotifications>();
    news->topicId = topicId;
    for (int second : seconds) {
      auto frame = New<NotificationFrame>();
      frame->notification = New<SystemMessage>();
      frame->notification->id = Concat(second);
      frame->notification->set_timestamp(At(second));
      news->notificationFrames.Add(frame);
    }
    return news;
  }
  void Push(Bytes payload) { gateway.Push(lastConnection, NotificationService::SERVICE_NAME, std::move(payload)); }
  std::string Next() {
    RunUntil([&] { return !diary->text.empty(); });
    return Told();
  }
  DateTime At(int second) const { return start + TimeSpan::FromSeconds(second); }

  const TemporaryFiles files;
  const DateTime start = clock->Now();
  const Ref<NotificationService> service = New<NotificationService>(serverClock);
  Ref<NotificationManager> manager;
  Ref<NotificationTopic> topic;
  std::vector<int> history;
  std::vector<DateTime> asked;
};

TEST_F(Topics, HistoryComesFirstAndAGapInTheConnectionLosesNothing) {
  history = {-5, -30};
  Listen();
  EXPECT_EQ(Next(), "-30 Historic, -5 Historic");

  Push({0x0a, 9});
  Push(ToBytes(*News({9}, "other")));
  Push(ToBytes(*News({10, -5})));
  EXPECT_EQ(Next(), "10 Live");

  history = {10, 9, 12};
  gateway.Close(lastConnection);
  EXPECT_EQ(Next(), "9 Historic, 12 Live");
  EXPECT_EQ(asked, (std::vector{At(-60), At(8)}));
  EXPECT_EQ(topic->History.Pop<SystemMessage>()->id, "9") << "the three latest are kept";
}

TEST_F(Topics, ARefusedSubscriptionIsTriedAgainAfterTheNextGap) {
  gateway.Faults = {net::GatewayFault::Status(net::GatewayStatus::GW_SERVICE_FAILED)};
  history = {-1};
  Listen();
  RunUntil([&] { return !topic->IsSubscribing(); });
  EXPECT_TRUE(hub->IsOnline());
  gateway.Close(1);
  EXPECT_EQ(Next(), "-1 Historic");
}

TEST_F(Topics, PollsAskForOneWindowAfterTheOther) {
  history = {-1};
  Listen({.Mode = NotificationConfiguration::NotificationMode::Defunct_Polling, .PollInterval = {}});
  EXPECT_EQ(Next(), "-1 Live");
  RunUntil([&] { return asked.size() == 2; });
  EXPECT_EQ(asked, (std::vector{At(-60), At(0)}));
  EXPECT_EQ(Told(), "");
}

TEST_F(Topics, LiveNotificationsWaitForTheHistoryAndAFetchAnswersItsCallerOnly) {
  history = {-5};
  Listen();
  topic->LiveNotifications(News({3})->notificationFrames);
  EXPECT_EQ(Told(), "");
  EXPECT_EQ(Next(), "-5 Historic, 3 Live");

  history = {-40, -50};
  auto onFetched = [this](const TopicNotifications& fetched) {
    diary->Add(Concat(fetched.notificationFrames.size(), " fetched"));
  };
  topic->Fetch({diary.get(), onFetched}, At(-55), At(-30), /*fetchSize=*/10);
  EXPECT_EQ(Next(), "2 fetched");
  EXPECT_EQ(asked.back(), At(-55));
}

TEST_F(Topics, SeenMarksAreKeptForEachPlayerForAWhile) {
  auto trackingOf = [&](const char* clide) {
    return New<LocalStorageNotificationTracking>(
        Func<std::string>(diary.get(), [clide] { return clide; }), TimeSpan::FromDays(14), clock);
  };
  const Ptr<Notification> message = News({1})->notificationFrames[0].notification;
  trackingOf("../anna")->MarkSeen(*message);
  EXPECT_TRUE(std::filesystem::exists(files.DataFolder() + "/notifs.%2E%2E%2Fanna"));
  EXPECT_TRUE(trackingOf("../anna")->IsSeen(*message));
  EXPECT_FALSE(trackingOf("ben")->IsSeen(*message));
  clock->Add(TimeSpan::FromDays(14));
  EXPECT_FALSE(trackingOf("../anna")->IsSeen(*message));
}

}  // namespace

}  // namespace lumaro
