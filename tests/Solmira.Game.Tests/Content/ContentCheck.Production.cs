using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.SpeedUps;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Production;

namespace Solmira.Game.Tests.Content;

internal sealed partial class ContentCheck
{
    private const string UNIVERSITY = "fennick_university";

    private void CheckProduction()
    {
        var rows = files.Table<GameFactoryData>("factory");
        var models = files
            .Table<BuildingModel>("building")
            .FindAll(model => model.Type is BuildingType.Factory or BuildingType.Workshop);
        RequireUnique("producer", rows.Select(row => row.Id));
        foreach (var model in models)
            Require(rows.Exists(row => row.Id == model.Id), $"{model.Key} has no row in the table factory");
        foreach (var row in rows)
            CheckProducer(row, models.Find(model => model.Id == row.Id && model.Key == row.Key));

        var jobs = rows.SelectMany(JobsOf).ToList();
        RequireUnique("product", jobs.Select(job => job.Product?.ItemId));
        CheckSupply(jobs);
        Require(
            files.Table<SpeedUp>("speed up").Exists(row => row.SpeedUpType == SpeedUpType.FACTORY_GOODS),
            "speeding up goods has no price"
        );
        CheckProductionCoupon(ItemID.Factory_Slot_Coupom);
        CheckProductionCoupon(ItemID.Speed_Up_Product_Coupom);
    }

    private static IEnumerable<Job> JobsOf(GameFactoryData row) => row.JobsByLevels.Values.SelectMany(jobs => jobs);

    private void CheckProducer(GameFactoryData row, BuildingModel? model)
    {
        Require(
            row switch
            {
                FactoryData => model?.Type == BuildingType.Factory,
                WorkshopData => model is { Type: BuildingType.Workshop, Key: not UNIVERSITY },
                _ => row is FennickUniversityData && model is { Type: BuildingType.Workshop, Key: UNIVERSITY },
            },
            $"the row of {row.Key} must have the id, key and kind of its model"
        );
        Require(
            row.JobsByLevels.Keys.SequenceEqual(Enumerable.Range(1, model?.FindLastUpgradeLevel() ?? 0)),
            $"{row.Key} needs a list of jobs for each of its levels, and no more"
        );
        Require(
            row is { InitialQueueSlots: > 0, PriceBySlot: not [] } and (not FactoryData or { InitialShelveSlots: > 0 }),
            $"{row.Key} needs a slot, a price for the next and, as a factory, a shelf"
        );
        foreach (var level in row.JobsByLevels.Keys.Where(level => level > 1))
            RequirePicture($"{BuildingPictures.FOLDER}{row.Key}-{level}");
        RequireUnique($"{row.Key}'s job", JobsOf(row).Select(job => job.Id));
        foreach (var job in JobsOf(row))
            CheckJob(row, job);
    }

    private void CheckJob(GameFactoryData row, Job job)
    {
        var name = $"job {job.Id} of {row.Key}";
        var inputs = job.Requirements.OfType<ItemRequirement>().ToList();
        var product = m_items.Find(item => item.Id == job.Product?.ItemId);
        Require(job.Rewards is [ItemReward { Quantity: > 0 }] && product is not null, $"{name} must yield one item");
        Require(job.BaseTime > 0, $"{name} must take some time");
        Require(job.Requirements.OfType<PlayerLevelRequirement>().Count() == 1, $"{name} needs one player level");
        RequireUnique($"{name}: input", inputs.Select(input => input.ItemId));
        Require(row is FactoryData || inputs is [_], $"{name} runs on a machine, so it needs exactly one input");
        Require(
            row is FennickUniversityData == (product?.ItemType == ItemType.BLUEPRINTS),
            $"{name}: the university makes blueprints, and nothing else does"
        );
        Require(product?.ItemType != ItemType.BUD || row is FactoryData, $"{name}: herbs grow in factories");
    }

    /// <summary>Every good is made by a job, whose inputs can be made by the level that unlocks it.</summary>
    private void CheckSupply(List<Job> jobs)
    {
        foreach (var item in m_items)
            Require(
                item.ItemType is not (ItemType.BUD or ItemType.FACTORY_PRODUCT or ItemType.WEED_MILL_ITEM)
                    || MakerOf(item.Id) is not null,
                $"no job makes {item.Key}"
            );
        foreach (var job in jobs)
        foreach (var input in job.Requirements.OfType<ItemRequirement>())
            Require(
                MakerOf(input.ItemId)?.PlayerLevel <= job.PlayerLevel,
                $"job {job.Id} comes before its input {input.ItemId} can be made"
            );

        Job? MakerOf(int itemId) => jobs.Find(job => job.Product?.ItemId == itemId);
    }

    private void CheckProductionCoupon(ItemID coupon)
    {
        Require(
            files.Table<CouponData>("coupon").Exists(row => row.ItemId == coupon && row.RequiredAmount == 1),
            $"{coupon} needs a row that asks for one"
        );
        Require(
            files
                .Table<PlayerLevel>("level up")
                .SelectMany(level => level.Rewards)
                .Any(reward => (reward as ItemReward)?.ItemId == (int)coupon),
            $"no level gives a {coupon}"
        );
    }
}
