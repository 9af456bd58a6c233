// The port to the platform's store, where products are bought with money.
#pragma once

#include "base/json.h"

#include <functional>

struct Product {
    std::string productIdentifier, title, localizedPrice;
    double priceAmountMicros = 0;
    static void fields(auto& self, auto&& each) {
        each("productIdentifier", self.productIdentifier), each("title", self.title);
        each("localizedPrice", self.localizedPrice), each("priceAmountMicros", self.priceAmountMicros);
    }
};

/// Comes again at the next start until it is finished.
struct Transaction {
    std::string productIdentifier;
    std::string state; ///< "purchased", "restored", "refunded", "cancelled", "failed" or "consumed"
    Value details{};   ///< the store's other fields
    static void fields(auto& self, auto&& each) {
        each("productIdentifier", self.productIdentifier), each("state", self.state);
        each("details", self.details);
    }
};

class StorePort {
public:
    using Products = std::function<void(std::vector<Product> found, std::vector<std::string> unknown)>;

    virtual ~StorePort() = default;
    virtual void init(std::function<void(const Transaction&)> /*listener*/) {}
    virtual bool isActive() const { return false; }
    virtual bool canLoadProducts() const { return false; }
    virtual bool canMakePurchases() const { return false; }
    virtual void loadProducts(std::vector<std::string> /*ids*/, Products /*answer*/) {}
    virtual void purchase(const std::string& /*id*/) {}
    virtual void consume(const std::string& /*id*/) {}
    virtual void finish(const Transaction&) {}
    virtual void restore() {}
};
