#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Date.h"
#include "engine/scene/Routine.h"
#include "game/net/Params.h"
#include "game/net/ServerResponseObject.h"

// The layer through which every command travels: it keeps the sessions and the server's clock, sends a
// request again where that helps, and forces a re-login where nothing else does. It shows no dialog and has
// no time-out. Its state lasts as long as the runtime.
class ServerUtil {
  public:
    // -- Calls (ServerUtil.cpp) --

    static constexpr int platform = 102;

    // The first form tests the day and sends to the configured server.
    static engine::Routine<ServerResponseObject> RESTCall(std::string functionName, Params param);
    static engine::Routine<ServerResponseObject> RESTCall(std::string host, std::string functionName,
                                                          Params param);

    static std::string GetDefaultGateWay();
    static std::string GetServerProtocol();
    static int GenToken();  // by which the server knows a request that it has already worked
    static std::string JsonBuilder(const Params& param) { return param.Json(); }

    // The life of one client state. What was begun for an earlier one must not touch the present one: its
    // calls end with IsAbandoned.
    class Epoch {
      public:
        bool IsOver() const { return number != current; }
        static void BeginNext() { ++current; }

      private:
        inline static int current = 0;
        int number = current;
    };

    // Ends an open puzzle and leaves for the scene that leads back to the title.
    static void ForceReLogin(const std::string& reason);

    // -- Sessions (ServerUtilSessions.cpp) --

    struct Session {
        std::string ID;
        std::string Key;
        engine::DateTime StartTime;
        std::string name;  // the address of its server

        bool operator==(const Session&) const = default;

        FIELDS(Session, void, ID, Key, StartTime, name)
    };

    // The platform has switched accounts, so the next "GetUserData" needs a session of its own.
    inline static bool transferAccountBySDK = false;

    static std::optional<Session> GetSession(const std::string& host);
    static void SetSession(Session session);
    static void RemoveSession(const std::string& host);
    static bool IsLogin();

    static bool NeedCreateSession(std::string_view functionName);
    static bool NeedCheckSession(std::string_view functionName) { return Wire::NeedsSession(functionName); }

    // Gets and stores a session, by way of the captcha if the server asks for one.
    static engine::Routine<ServerResponseObject> CreateSessionRESTCall(std::string host, std::string captcha);

    // -- The clock (ServerUtilClock.cpp) --

    // Stands still, and asks the server, before the first synchronisation and half an hour after the last.
    static engine::DateTime serverTime();
    static bool IsClockRunning();
    static void SetServerTime(int64_t timeTicks);  // milliseconds since 1970
    static std::optional<double> LastSync() { return state().lastSyncTimeSinceStartup; }
    static engine::DateTime OnDevicesClock(engine::DateTime moment);  // which may be wrong
    static void SyncServerTime();
    static void GetServerTimeCB(const std::string& json);

    static void UpdateLastUpdateTime();
    static bool isCrossDays(engine::DateTime d1, engine::DateTime d2, int timeZone);
    static bool CanActiveCrossDayProcess(std::string_view functionName);

    // -- Answers (ServerUtilAnswers.cpp) --

    static bool CheckMaintenanceKeyword(std::string_view key);
    static bool IsInMaintenance(std::string_view response);
    static std::string GetMaintenaceFakeResponse(std::string_view response) {
        return Wire::DecodeNotice(response);
    }

  private:
    struct State {
        int TOKEN = 0;
        std::map<std::string, Session> sessions;
        int runningCreations = 0;
        std::optional<double> lastSyncTimeSinceStartup;
        engine::DateTime _serverTime;
        engine::DateTime _lastUpdateTime;
    };
    static State& state();

    // One post of a call.
    struct Attempt {
        std::string host;
        std::string functionName;
        std::optional<Session> stored;  // when it went out; other calls may have renewed it since

        Session session() const { return stored && NeedCheckSession(functionName) ? *stored : Session(); }
    };

    // What an answer asks for.
    struct Verdict {
        enum class Next { End, Resend, RenewSession } next = Next::End;
        ServerResponseObject output = {};
    };
    static Verdict JudgeTransportError(const Attempt& attempt, const std::string& error);
    static Verdict JudgeBody(const Attempt& attempt, std::string_view body);
    static Verdict JudgeServerError(const Attempt& attempt, Wire::RESTResponse envelope);
    static ServerResponseObject ReadResult(const Attempt& attempt, Wire::RESTResponse envelope);
    static ServerResponseObject GiveUpSession(const Attempt& attempt, const std::string& code, bool isFailed);

    // Both give nothing if the call may go on, and else the outcome with which it ends.
    static engine::Routine<std::optional<ServerResponseObject>> CreateSession(std::string host);
    static engine::Routine<std::optional<ServerResponseObject>> RenewSession(Attempt refused);

    static bool IsStoppedByDayChange(std::string_view functionName);
};
