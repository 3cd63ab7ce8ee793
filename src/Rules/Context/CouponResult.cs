/*
 * Coupon outcomes, whose numbers the Coupon rule returns as its result.
 */
namespace Brix.Server;

public enum CouponResult
{
    None = 0,
    Success = 1,
    Failed = 2,
    OverCount = 3,
    Already = 4,
}
