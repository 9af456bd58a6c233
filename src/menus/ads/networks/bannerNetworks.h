// Two networks of banners and interstitials. Their bridges report {"loaded": flag} after each request for a banner.
#pragma once

#include "ads/networks/cachingAdapter.h"

class QVNativeInfo;

class BannerAdapter : public CachingAdapter {
public:
    void showBanner(const BannerPlace& place, BannerCallback callback) final;
    void hideBanner() final { call("hideBanner"); }

protected:
    BannerAdapter(AdLibrary& library, AdBridge* bridge);

    bool hasIdFor(AdType type) const final;
    /// What the bridge's "showBanner" takes after the place.
    virtual Value::Record bannerArguments() const = 0;
    /// Makes the calls that both bridges need after their "init".
    void finishSetUp(Size tabletSize);

    Value bannerId, interstitialId, incentivizedInterstitialId;
    bool autorefresh = false;

private:
    const QVNativeInfo& nativeInfo;
    Size nativeBannerSize;
    BannerCallback bannerCallback = [](bool) {};
};

/// Each of its names has an adapter and a bridge of its own.
class QVAdX final : public BannerAdapter {
public:
    explicit QVAdX(AdLibrary& library);

private:
    void readParams(const Value& networkParams) override;
    void setUpBridge() override;
    Value::Record bannerArguments() const override;

    std::string tabletBannerSize;
};

/// It can serve banners and rewarded videos too, but the registry offers it only for interstitials.
class QVMoPub final : public BannerAdapter {
public:
    explicit QVMoPub(AdLibrary& library);

private:
    void readParams(const Value& networkParams) override;
    void setUpBridge() override;
    Value::Record bannerArguments() const override;
};
