#pragma once

#include "engine/reflection/Enum.h"
#include "engine/scene/Component.h"

#include <memory>

namespace VidorudIvode {

ENGINE_ENUM(ReviewErrorCode, NoError, StoreNotFound, RequestFailed, LaunchFailed)

/// The app store's in-app review service. This base is the desktop's, which has no store.
class ReviewClient {
public:
    struct Token {
        ReviewErrorCode error = ReviewErrorCode::NoError;
        std::string value;
    };

    virtual ~ReviewClient() = default;

    virtual engine::Task<Token> RequestReviewFlow() { co_return Token{ReviewErrorCode::StoreNotFound, {}}; }
    /// The store decides whether it shows a dialog.
    virtual engine::Task<ReviewErrorCode> LaunchReviewFlow(std::string /*token*/)
    {
        co_return ReviewErrorCode::StoreNotFound;
    }
};

/// Asks the store for a review, at most once in a run.
class RateUsStoreRequestHandler final : public engine::Component {
public:
    /// For the platform's start-up code.
    static void SetReviewClient(std::unique_ptr<ReviewClient> client);

    void TryAskForReview();

private:
    static engine::Routine AskForReview();
};

} // namespace VidorudIvode
