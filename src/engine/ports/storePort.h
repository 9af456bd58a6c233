// The port to the platform's store, where products are bought with money.
#pragma once

#include "base/json.h"
#include "base/names.h"

#include <functional>

struct Product {
    std::string productIdentifier, title, localizedPrice;
    double priceAmountMicros = 0;
    static void fields(auto& self, auto&& each) {
        each("productIdentifier", self.productIdentifier), each("title", self.title);
        each("localizedPrice", self.localizedPrice), each("priceAmountMicros", self.priceAmountMicros);
    }
};

enum class TransactionState { failed, cancelled, purchased, restored, consumed, refunded };
constexpr Names<6> namesOf(TransactionState) {
    return {"failed", "cancelled", "purchased", "restored", "consumed", "refunded"};
}

/// Comes again at the next start until it is finished.
struct Transaction {
    std::string productIdentifier;
    TransactionState state = TransactionState::failed;
    std::string id{}; ///< The store's own. It is the same in all states of one purchase.
    Value details{};  ///< The store's other fields. They may hold a receipt, and must never be logged.
    static void fields(auto& self, auto&& each) {
        each("productIdentifier", self.productIdentifier), each("state", self.state);
        each("id", self.id), each("details", self.details);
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
    virtual void consume(const Transaction&) {}
    virtual void finish(const Transaction&) {}
    virtual void restore() {}
};
