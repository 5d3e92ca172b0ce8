#pragma once

#include "engine/platform/Web.h"
#include "engine/time/Routine.h"
#include "services/snapshots/GameSnapshot.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {
class FieldVisitor;
}

namespace Kivorra::SavedDataManager {

namespace Data {

inline constexpr std::string_view STATUS_SUCCESS = "success";
inline constexpr std::string_view STATUS_FAILED = "failed";
inline constexpr std::string_view STATUS_UNAUTHENTICATED = "unauthenticated";

struct BaseResponse {
    std::string status;
    void Fields(engine::FieldVisitor& f);
};

struct LoginResponse : BaseResponse {
    std::string SID; // the session token
    void Fields(engine::FieldVisitor& f);
};

struct GetSnapshotsResponse : BaseResponse {
    struct File {
        std::string creation_date;
        std::string name;
        std::string url;
        void Fields(engine::FieldVisitor& f);
    };
    std::vector<File> files;

    /// Nullopt if a date cannot be read.
    std::optional<std::vector<GameSnapshot>> GetGameSnapshots() const;
    void Fields(engine::FieldVisitor& f);
};

} // namespace Data

/// The requests of the snapshot service. All carry a password or the session token: never log them or their addresses.
namespace SnapshotService {

inline constexpr std::string_view CONTENT_TYPE_ZIP = "application/zip";

engine::WebRequest Login(const std::string& username, const std::string& password);
engine::WebRequest List(const std::string& token);
engine::WebRequest Upload(const std::string& token, const std::string& name, std::string archive);
engine::WebRequest Download(const std::string& url); // as listed
engine::WebRequest Delete(const std::string& token, const std::string& name);

/// The answer's `error` is empty exactly when the request succeeded. One that would travel unencrypted fails unsent.
engine::Task<engine::WebAnswer> Send(engine::WebRequest request);

} // namespace SnapshotService

} // namespace Kivorra::SavedDataManager
